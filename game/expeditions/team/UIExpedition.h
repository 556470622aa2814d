// All about one expedition: where it goes, how dangerous that is, what it may bring, and who goes. From here it is sent off,
// shortened, and asked what it brought. It comes out of the pin that was tapped, and goes back there.
#pragma once
#include "engine/data/Template.h"
#include "engine/text/Texts.h"
#include "engine/time/Interval.h"
#include "engine/time/Tween.h"
#include "game/camp/CampShared.h"
#include "game/camp/screens/UICampWindow.h"
#include "game/expeditions/ExpeditionShared.h"

class CampTimeReduction;
class KV_SkeletalButton;
class KV_SoundSet;
class Label;
class Picture;
class TutorialReference;
class UIAddAllyButton;
class UICampReward;
class UICouponOrVideo;

class UIExpedition : public UICampWindow {
public:
    UIExpedition() { staysAtGameOver = true; }
    Usual<CampTimeReduction> expeditionTimeReduction;
    Needed<SceneObject> shown;
    Needed<Element> veil, panel;
    Needed<Label> titleText, expeditionDangerText, expeditionDurationText, expeditionRemainingText, alliesBonusesText;
    Needed<Picture> progressBar;
    Needed<SceneObject> reamainingPanel, completed;  // while they are away; once they are back
    Needed<KV_SkeletalButton> beginButton, collectButton;
    Needed<SceneObject> collectedButton;             // in their place, when nothing is left to be done
    Needed<UICouponOrVideo> removeMinutesButton;
    Needed<Label> removeText;
    Needed<SceneObject> contentRewards, contentAllies;
    Needed<Template> templateReward, templateAlly;   // a UICampReward, a UIAddAllyButton
    Needed<UIAddAllyButton> buttonAddLeader;
    Usual<TutorialReference> alliesButton{"ExpeditionAllyPlaces"};
    LocalizedString assingLeaderLocalized, assingAlliesLocalized;
    TextWith<3> removeLocalized;
    TextWith<1> LOC_GuideNotOwned = "expeditions.NotOwned"_text;
    Ref<KV_SoundSet> SFX_BeginExpedition, SFX_ReduceTime;

    Usual<GatherScreenDataEvent> openSpoils;
    Usual<SharedVoidEvent> onBeginExpedition;
    Usual<SharedInt> currentAllyIndex;

    void Show(const Saved<Expedition>&);
    void OpenSelectLeader();
    void OpenSelectAlly(int place);
    void OnClickBegin();
    void ClaimReward();
    const Saved<Expedition>& Shown() const { return expedition; }
    UIAddAllyButton* GetNextPlace() const;  // of the leader, or of the first ally who is missing; none: they are complete

    FIELDS(UIExpedition, UICampWindow, expeditionTimeReduction, shown, veil, panel, titleText, expeditionDangerText, expeditionDurationText,
           expeditionRemainingText, alliesBonusesText, progressBar, reamainingPanel, completed, beginButton, collectButton, collectedButton,
           removeMinutesButton, removeText, contentRewards, contentAllies, templateReward, templateAlly, buttonAddLeader, alliesButton,
           assingLeaderLocalized, assingAlliesLocalized, removeLocalized, LOC_GuideNotOwned, SFX_BeginExpedition, SFX_ReduceTime, openSpoils,
           onBeginExpedition, currentAllyIndex)

protected:
    void OnCreate() override;
    void OnFirstFrame() override;
    void OnFrame() override;
    void OnOpen() override;
    void OnClose() override;

private:
    void Listen(bool to);
    void ConfigureRewards();
    void SetupTimeReduction();
    void Refresh();
    void GoOnUnpacking();
    void ShowTeam();
    void ShowTime();
    void StopPanel();  // on its way to the pin or back
    std::string GetAdvice() const;
    Vector2 GetWayToPin() const;

    Saved<Expedition> expedition;
    std::vector<Ref<UICampReward>> warmedRewards;
    std::vector<Ref<UIAddAllyButton>> warmedAddAllies;
    bool isUnpacking = false;
    Interval contTime{0.25f};
    Tween movePanelAnimation, scalePanelAnimation;
};

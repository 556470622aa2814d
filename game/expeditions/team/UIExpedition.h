// The window of an expedition: its city, danger, duration, rewards and team. Here the player sends it off, shortens it and
// claims its reward. The window grows out of the pin that was tapped, and shrinks back into it.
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
    Needed<SceneObject> reamainingPanel, completed;  // shown while the team is away; once it is back
    Needed<KV_SkeletalButton> beginButton, collectButton;
    Needed<SceneObject> collectedButton;             // shown instead of these, once the reward was claimed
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
    UIAddAllyButton* GetNextPlace() const;  // the leader's if he is missing, else the first free one; null if the team is complete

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
    void StopPanel();  // stops its movement out of the pin or into it
    std::string GetAdvice() const;
    Vector2 GetWayToPin() const;

    Saved<Expedition> expedition;
    std::vector<Ref<UICampReward>> warmedRewards;
    std::vector<Ref<UIAddAllyButton>> warmedAddAllies;
    bool isUnpacking = false;
    Interval contTime{0.25f};
    Tween movePanelAnimation, scalePanelAnimation;
};

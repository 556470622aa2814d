// The page of all heroes: a figure of the selected one, his strength and his knack, and the button to play him.
#pragma once
#include "engine/services/Haptics.h"
#include "engine/time/Interval.h"
#include "game/hero/HeroBoard.h"
#include "game/hero/HeroData.h"
#include "game/ui/popups/UIPopupConfirm.h"
#include "game/ui/render/UIRenderZone.h"
#include "game/ui/tabs/Tab.h"

class HeroSkills;
class Picture;
class TutorialReference;
class UIHeroSelect;

class UIHero : public Tab {
public:
    Needed<Label> heroNameText, sayingText, rankText, knackNameText, knackDescriptionText;
    Needed<Label> attackText, healthText;  // his strength with what he has learnt, as if he were playing
    Usual<HeroSkills> skills{"HeroSkills"};
    Needed<Button> rankButton;
    Needed<Label> storyTitle, storyText;
    Needed<Picture> knackIcon;
    Needed<Button> nextButton, previousButton, infoButton;
    Needed<KV_SkeletalButton> equipButton, obtainButton;
    Needed<SceneObject> equippedText;
    Usual<TabData> trainingTab;                // where the shown hero trains
    Needed<Button> trainingButton;
    Needed<SceneObject> groupButtonsTrain, skillProgress;
    Needed<Label> passiveSkillName, remainingTime;
    Needed<::Template> templateHeroSelect;
    Needed<SceneObject> contentHeroButtons;
    Usual<TutorialReference> heroCards{"LockedHeroCards"};  // publishes the cards of locked heroes, for tutorials
    TextWith<2> popupConfirmTitle = "hero.PlayTitle"_text;
    Usual<SharedVoidEvent> openResilience;     // among its gifts is the second hero
    HapticType vibrationSelect = HapticType::Selection;

    FIELDS(UIHero, Tab, heroNameText, sayingText, rankText, knackNameText, knackDescriptionText, attackText, healthText, skills, rankButton,
           storyTitle, storyText, knackIcon, nextButton, previousButton, infoButton, equipButton, obtainButton, equippedText, trainingTab,
           trainingButton, groupButtonsTrain, skillProgress, passiveSkillName, remainingTime, templateHeroSelect, contentHeroButtons,
           heroCards, popupConfirmTitle, openResilience, vibrationSelect)

protected:
    void OnTabStart() override;
    void OnOpen() override;
    void OnClose() override;
    void OnFrame() override;

private:
    const Ref<HeroData>& GetHero(int index) const { return TheHero().heroes->View()[index]; }
    void SelectHero(int index);  // like ShowHero(), but the hero also says something
    void ShowHero(int index);
    void ShowWords(const HeroData&);
    void ShowStrength(const HeroData&);
    void ShowButtons(const HeroData&);
    void AskToEquip();
    void Equip(int index);
    void Obtain();
    void ShowTraining();

    std::vector<Ref<UIHeroSelect>> buttonsSelect;
    int selectedHero = 0;
    Interval contUpdate{0.5f};
};

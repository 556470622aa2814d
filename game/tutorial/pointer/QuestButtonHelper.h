// Shows with the pointing hand where the current quest leads: to an upgrade, a section, a crate. It does so when another quest
// begins and when the player taps the quest's panel, and takes the hand away once he follows it. Beginners see it again and again.
#pragma once
#include "engine/shared/SharedEvent.h"
#include "engine/shared/SharedVariable.h"
#include "engine/time/Tween.h"
#include "game/progression/types.h"
#include "game/tutorial/TutorialPointerConfiguration.h"

class BuildingData;
class QuestConfiguration;
class TabData;

class QuestButtonHelper : public Component {
public:
    TutorialPointerConfiguration upgradeIncome, upgradeAttack, upgradeHealth, alliesButton, supplyButton, heroButton, campButton, challengeButton,
        boostButton, upgradeAllButton, benchButton, crateButton, questPanel, wantedBuilding;
    int questsOfBeginners = 8;  // up to this quest the hint is repeated
    float secondsBetweenHints = 15, secondsToCollect = 4;  // the latter from a quest's completion to the hint at its reward
    Usual<TabData> campTab, heroesTab{"HeroTab"}, alliesTab, challengeTab{"MissionsTab"}, equipmentsTab{"WeaponsTab"};
    Usual<SharedVoidEvent> forcePointerUpgradeAll;
    Usual<QuestConfiguration> configuration{"QuestChain"};  // knows the page of a section where a quest is done

    void DoHelper() { Help(false); }
    void DPSHelper() { ShowPointer(boostButton); }
    void StatsHelper();

    FIELDS(QuestButtonHelper, Component, upgradeIncome, upgradeAttack, upgradeHealth, alliesButton, supplyButton, heroButton, campButton,
           challengeButton, boostButton, upgradeAllButton, benchButton, crateButton, questPanel, wantedBuilding, questsOfBeginners,
           secondsBetweenHints, secondsToCollect, campTab, heroesTab, alliesTab, challengeTab, equipmentsTab, forcePointerUpgradeAll, configuration)
    OPERATIONS(QuestButtonHelper, DoHelper, DPSHelper, StatsHelper)

protected:
    void OnFirstFrame() override;
    void OnFrame() override;

private:
    void Help(bool isForced);
    void Remind();
    void OnProgress(const UpdateQuestProgress&);
    void ShowPointer(const TutorialPointerConfiguration&);
    void PutHandAway();
    void ShowTapHint();
    void HidePointer();
    void HelpWithWeapons();
    void HelpWithMerging();
    void HelpWithBuilding();
    void PointAt(const BuildingData&);  // at the building's sign in the camp

    std::unique_ptr<Object> hook;  // hears when the player follows the hint
    Tween delay;                   // until the hand is hidden again
    int showing = 0;               // the hand's number for our hint, 0 while there is none
    bool showsTapHint = false;
    bool hasAskedForBuilding = false;
    float sinceHint = 0;
    bool wasCompleted = false;
};

/*
 * Compares the game's state with values set in data, so that steps of tutorials can wait for it.
 * Conditions with a Listen() name the events that can change their answer, and isOn goes through
 * to Hear(), so one function serves both to begin and to end listening. Those based on
 * PolledCondition read the state when they are asked.
 */
#include "game/spare/tutorial/Conditions.h"
#include "engine/data/Registry.h"
#include "game/core/economy/KV_Currency.h"
#include "game/expeditions/run/Expedition.h"
#include "game/expeditions/run/ExpeditionManager.h"
#include "game/facade/GameBoxHelper.h"
#include "game/hero/battle/PlayerController.h"
#include "game/hero/supplies/SupplyDropConfiguration.h"
#include "game/hero/training/HeroTree.h"
#include "game/level/BattleBoard.h"
#include "game/progression/quests/QuestManager.h"
#include "game/save/KV_SaveGroup.h"
#include "game/tutorial/TutorialBoard.h"
#include "game/tutorial/data/TutorialSet.h"
#include "game/tutorial/data/TutorialStep.h"
#include "game/ui/tabs/TabData.h"

REGISTER(ConditionInt);
REGISTER(ConditionOnOpenTab);
REGISTER(ConditionTutorialsCompleted);
REGISTER(ConditionStepsTutorialCompleted);
REGISTER(ConditionCollectQuest);
REGISTER(ConditionCollectCrate);
REGISTER(ConditionAmountSupplyOpened);
REGISTER(CoditionCurrency);
REGISTER(ConditionPlayerInCombat);
REGISTER(ConditionExpeditionLeaderSelected);
REGISTER(ConditionNodeIsTrained);
REGISTER(ConditionNodeIsTraining);
REGISTER(ConditionWeaponSelected);

// The tab's present state counts besides the latched event, so a tab that is already open fulfils
// open = true without a new OnOpen.
bool ConditionOnOpenTab::IsConditionCompleted() const { return LatchedCondition::IsConditionCompleted() || tab->IsOpen() == open; }
void ConditionOnOpenTab::Listen(bool isOn) { Hear(open ? tab->OnOpen : tab->OnClose, isOn); }

bool ConditionTutorialsCompleted::IsConditionCompleted() const {
    return AllOrAny(Operator, Tutorials, [](auto& set) { return TheTutorial().completedTutorials->Contains(set->TutorialName); });
}

bool ConditionStepsTutorialCompleted::IsConditionCompleted() const {
    // A completed tutorial counts with all its steps, whatever Steps and Operator say, and the
    // saved list isn't read.
    if (TheTutorial().completedTutorials->Contains(Tutorial->TutorialName)) return true;
    auto done = tutorialSave->Get("TUTORIAL_SAVE_COMPLETED_STEPS_TUTORIAL_" + Tutorial->TutorialName, std::vector<int>());
    // The save holds positions within the tutorial: with done = {0, 2} and Steps at positions 0
    // and 1, And gives false and Or gives true. Reordering the set's steps changes what an
    // existing save means.
    return AllOrAny(Operator, Steps, [&](auto& step) { return std::ranges::count(done, Tutorial->GetIndex(step)) > 0; });
}

void ConditionStepsTutorialCompleted::Listen(bool isOn) {
    Hear(TheTutorial().completedTutorials->onAdd, isOn);
    Hear(Tutorial->OnCompleteStep, isOn);
}

void ConditionCollectQuest::Listen(bool isOn) { Hear(QuestManager::Instance()->OnUpdateQuest, isOn); }

bool ConditionAmountSupplyOpened::IsConditionCompleted() const { return weaponSupply->AmountSuppliesOpened() >= amountOpened; }
void ConditionAmountSupplyOpened::Listen(bool isOn) { Hear(weaponSupply->OnAmountSuppliesChange, isOn); }

bool CoditionCurrency::IsConditionCompleted() const {
    double amount = GameBoxHelper::GetCurrency(currency)->Value();
    switch (condition) {
        // The amount is a double and isn't rounded: 100.5 isn't equal to a value of 100, but it is
        // greater.
        case Condition::IsEqual: return amount == value;
        case Condition::IsGreaterThan: return amount > value;
        case Condition::IsLessThan: return amount < value;
        case Condition::IsGreaterThanOrEqual: return amount >= value;
        case Condition::IsLessThanOrEqual: return amount <= value;
    }
    return false;
}
void CoditionCurrency::Listen(bool isOn) { Hear(GameBoxHelper::GetCurrency(currency)->AmountChangedEvent, isOn); }

bool ConditionPlayerInCombat::IsConditionCompleted() const {
    Ref<SceneObject> hero = TheBattle().protagonist->GetValue();
    // Without a hero, or without a controller on it, the answer is false.
    auto* controller = hero ? hero->Get<PlayerController>() : nullptr;
    return controller && controller->CurrentState() == PlayerState::Attacking;
}

bool ConditionExpeditionLeaderSelected::IsConditionCompleted() const {
    auto expedition = ExpeditionManager::Instance()->GetExpedition(indexExpedition);
    return expedition && expedition->HasLeader();
}

bool ConditionNodeIsTrained::IsConditionCompleted() const { return tree->Data && tree->Data->Purchases.GetAmountTrained(ID) >= trainedAmount; }

// Without Data the answer is false even for training = false, so missing data isn't taken for an
// idle node.
bool ConditionNodeIsTraining::IsConditionCompleted() const { return tree->Data && tree->Data->Purchases.IsTraining(ID) == training; }

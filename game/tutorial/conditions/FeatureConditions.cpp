/*
 * Answers tutorial questions about allies, perks, buildings, quests, expeditions, weapons and
 * challenges. Some kinds are read from the game's present state whenever they are asked. Others
 * wait for an event: Listen() hooks it up or takes it off, and the answer then comes from
 * LatchedCondition. Where one class has both kinds, its two switches have to agree on which is
 * which.
 */
#include "game/tutorial/conditions/FeatureConditions.h"
#include "engine/data/Registry.h"
#include "game/allies/AlliesBoard.h"
#include "game/allies/roster/AlliesManager.h"
#include "game/camp/model/BuildingData.h"
#include "game/economy/stats/UpgradeManager.h"
#include "game/expeditions/run/Expedition.h"
#include "game/expeditions/run/ExpeditionManager.h"
#include "game/hero/weapons/WeaponManager.h"
#include "game/perks/data/PerkSO.h"
#include "game/perks/manager/PerkSlotSO.h"
#include "game/perks/manager/PerksManagerSO.h"
#include "game/progression/challenges/ChallengeConfiguration.h"
#include "game/progression/quests/QuestManager.h"

REGISTER(ConditionAllies);
REGISTER(ConditionPerks);
REGISTER(ConditionBuildings);
REGISTER(ConditionOnUpgrade);
REGISTER(ConditionCompleteQuest);
REGISTER(ConditionQuestCompleted);
REGISTER(ConditionSkipExpeditionTutorial);
REGISTER(ConditionWeaponEquipped);
REGISTER(ConditionDifficultyChallenge);
REGISTER(ConditionSelectedDifficultyChallenge);

// ---- allies and perks

bool ConditionAllies::IsConditionCompleted() const {
    // An ally counts whether he is in storage or in a slot; otherwise placing the only one would
    // make the player seem to have none.
    bool hasAny = !TheAllies().roster->AlliesStorage().empty() || !TheAllies().roster->AlliesSlot().empty();
    switch (Condition) {
        case TypeCondition::AlreadyRecruited: return hasAny;
        case TypeCondition::AlreadyRecruitedCollected: return hasAny && !TheAllies().roster->RecruitedThisSection();
        // The kinds that wait for an event hold only once it has come and StopCondition() has been
        // called.
        default: return LatchedCondition::IsConditionCompleted();
    }
}

void ConditionAllies::Listen(bool isOn) {
    switch (Condition) {
        case TypeCondition::Recruit: return Hear(TheAllies().roster->OnRecruit, isOn);
        case TypeCondition::Merge: return Hear(TheAllies().roster->OnMerge, isOn);
        case TypeCondition::PutSlot: return Hear(TheAllies().roster->OnPutAllyInSlot, isOn);
        case TypeCondition::PutStorage: return Hear(TheAllies().roster->OnReturnToStorage, isOn);
        case TypeCondition::Discard: return Hear(TheAllies().roster->OnDiscardAllies, isOn);
        case TypeCondition::ChangeDiscard: return Hear(TheAllies().roster->OnChangeAlliesToDiscard, isOn);
        // The two AlreadyRecruited kinds have no event: they give the right answer when asked, but
        // nothing here completes them by itself.
        default: return;
    }
}

bool ConditionPerks::IsConditionCompleted() const {
    auto isAnySlot = [](auto holds) { return std::ranges::any_of(ThePerks().perkSlots, holds); };
    switch (Condition) {
        case TypeCondition::AlreadyOpenedCrate: return ThePerks().AmountCrateOpened() > 0;
        case TypeCondition::AlreadyEquippedPerk: return isAnySlot([](auto& slot) { return slot->IsOccupied(); });
        case TypeCondition::AnyPerkUpgraded: return std::ranges::any_of(ThePerks().perks, [](auto& perk) { return perk->Level() > 1; });
        case TypeCondition::AnyPerkInSlotIsNotReady:
            // Occupied is tested first because only then is there a perk whose state can be read.
            // Empty slots don't count as not ready.
            return isAnySlot([](auto& slot) { return slot->IsOccupied() && slot->EquippedPerk()->State() != PerkState::Ready; });
        default: return LatchedCondition::IsConditionCompleted();
    }
}

void ConditionPerks::Listen(bool isOn) {
    switch (Condition) {
        case TypeCondition::OnAddCard: return Hear(ThePerks().OnAddCardsPerk, isOn);
        case TypeCondition::OnUpgradePerk: return Hear(ThePerks().OnUpgradePerk, isOn);
        case TypeCondition::OnOpenCrate: return Hear(ThePerks().OnOpenPerkCrate, isOn);
        case TypeCondition::StartUpgradePerks: return Hear(ThePerks().StartUpgradePerks, isOn);
        case TypeCondition::OnAnyPerkActive: return Hear(ThePerks().OnAnyPerkActive, isOn);
        case TypeCondition::OnClickInfoPerk:
            // The click is raised by the slot and not by the manager, so each slot is hooked up,
            // and with isOn false each is let go again.
            for (auto& slot : ThePerks().perkSlots) Hear(slot->OnClickInfo, isOn);
            return;
        default: return;
    }
}

// ---- the camp and quests

bool ConditionBuildings::IsConditionCompleted() const {
    switch (Condition) {
        // The state has to match exactly, while a level may be higher: with Level 3 wanted, 2
        // fails and both 3 and 4 hold.
        case BuildCondition::State: return Building->State() == State;
        case BuildCondition::Level: return Building->Level() >= Level;
        case BuildCondition::UpdateWorker: break;
    }
    return LatchedCondition::IsConditionCompleted();
}

void ConditionBuildings::Listen(bool isOn) {
    // State and Level have nothing to listen to here, so they are answered only when asked.
    if (Condition == BuildCondition::UpdateWorker) Hear(Building->onUpdateWorker, isOn);
}

bool ConditionCompleteQuest::IsConditionCompleted() const {
    // With Current set, the quest is looked up at each call, so the question moves on with the
    // player; otherwise it stays with the one fixed quest.
    return QuestManager::IsCompletedQuest(Current ? QuestManager::CurrentQuest() : QuestNumer);
}
void ConditionCompleteQuest::Listen(bool isOn) { Hear(QuestManager::OnUpdateQuestProgress(), isOn); }

// Compares numbers only, without asking whether a quest is completed: with QuestNumber 5 it fails
// while the current quest is 4 and holds from 5 on.
bool ConditionQuestCompleted::IsConditionCompleted() const { return QuestManager::CurrentQuest() >= QuestNumber; }
void ConditionQuestCompleted::Listen(bool isOn) { Hear(QuestManager::OnUpdateQuestProgress(), isOn); }

// ---- what money and supplies bring

void ConditionOnUpgrade::Listen(bool isOn) {
    // UpgradeManager takes its listeners through its own pair of functions, per type of upgrade,
    // so Hear() isn't used. UpgradeType must stay the same between the two calls, or the wrong
    // listener list is asked to let go.
    if (isOn) UpgradeManager::RegisterOnUpgradeAction(UpgradeType, this, &ConditionOnUpgrade::OnHeard);
    else UpgradeManager::UnregisterOnUpgradeAction(UpgradeType, this, &ConditionOnUpgrade::OnHeard);
}

// ---- what can only be asked

bool ConditionSkipExpeditionTutorial::IsConditionCompleted() const {
    auto manager = ExpeditionManager::Instance();
    auto& done = manager->History.CompletedsByDanger.entries;
    // One completed expedition of any danger is enough, and so is one that has left the Available
    // state, even if it was never completed.
    return std::ranges::any_of(done, [](auto& rank) { return rank.second > 0; }) ||
           std::ranges::any_of(manager->ActiveExpeditions(), [](auto& each) { return each->State() != ExpeditionState::Available; });
}

bool ConditionWeaponEquipped::IsConditionCompleted() const {
    // Without a secondary weapon the answer is no, even if Equipped is false and the question is
    // whether the weapon is not in that place.
    if (!Primary && !WeaponManager::SecondaryEquipped()) return false;
    // The second comparison turns the answer round when Equipped is false: then it holds if the
    // chosen place has a different weapon.
    return ((Primary ? WeaponManager::Primary() : WeaponManager::Secondary()) == Weapon) == Equipped;
}

// Asks for the highest difficulty, whatever is selected now; the next condition asks for the
// selected one. Both accept more than was wanted: with Difficulty 3, a 4 holds too.
bool ConditionDifficultyChallenge::IsConditionCompleted() const { return Challenge->GetMaxDifficulty() >= Difficulty; }

bool ConditionSelectedDifficultyChallenge::IsConditionCompleted() const { return Challenge->ChallengeDifficulty() >= Difficulty; }

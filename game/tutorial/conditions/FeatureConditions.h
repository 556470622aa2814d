// Conditions on what the player has and does: allies, perks, the camp, quests, expeditions, challenges, weapons.
#pragma once
#include "engine/shared/SharedVariable.h"
#include "game/camp/types.h"
#include "game/economy/types.h"
#include "game/hero/types.h"
#include "game/progression/types.h"
#include "game/tutorial/conditions/ConditionKinds.h"

class BuildingData;
class ChallengeConfiguration;

class ConditionAllies : public LatchedCondition {
public:
    enum class TypeCondition {
        Recruit, Merge, PutSlot, PutStorage, Discard, ChangeDiscard,
        AlreadyRecruited, AlreadyRecruitedCollected  // the player has an ally; ... and has recruited none since the game was started
    };
    TypeCondition Condition = TypeCondition::Recruit;
    bool IsConditionCompleted() const override;
    FIELDS(ConditionAllies, LatchedCondition, Condition)
protected:
    void Listen(bool isOn) override;
};
NAMES(ConditionAllies::TypeCondition, Recruit, Merge, PutSlot, PutStorage, Discard, ChangeDiscard, AlreadyRecruited, AlreadyRecruitedCollected)

class ConditionPerks : public LatchedCondition {
public:
    enum class TypeCondition {
        OnAddCard, OnUpgradePerk, OnOpenCrate, StartUpgradePerks, AlreadyOpenedCrate, OnClickInfoPerk, AlreadyEquippedPerk, OnAnyPerkActive,
        AnyPerkUpgraded, AnyPerkInSlotIsNotReady  // an equipped perk is active or cools down
    };
    TypeCondition Condition = TypeCondition::OnAddCard;
    bool IsConditionCompleted() const override;
    FIELDS(ConditionPerks, LatchedCondition, Condition)
protected:
    void Listen(bool isOn) override;
};
NAMES(ConditionPerks::TypeCondition, OnAddCard, OnUpgradePerk, OnOpenCrate, StartUpgradePerks, AlreadyOpenedCrate, OnClickInfoPerk,
      AlreadyEquippedPerk, OnAnyPerkActive, AnyPerkUpgraded, AnyPerkInSlotIsNotReady)

class ConditionBuildings : public LatchedCondition {
public:
    enum class BuildCondition { State, Level, UpdateWorker };  // Level holds at that level and all above it
    BuildCondition Condition = BuildCondition::State;
    Needed<BuildingData> Building;
    BuildingState State = BuildingState::Producing;
    int Level = 0;
    bool IsConditionCompleted() const override;
    FIELDS(ConditionBuildings, LatchedCondition, Condition, Building, State, Level)
protected:
    void Listen(bool isOn) override;
};
NAMES(ConditionBuildings::BuildCondition, State, Level, UpdateWorker)

class ConditionOnUpgrade : public LatchedCondition {
public:
    ::UpgradeType UpgradeType = ::UpgradeType::Income;
    FIELDS(ConditionOnUpgrade, LatchedCondition, UpgradeType)
protected:
    void Listen(bool isOn) override;
};

/// The quest of that number, or the current one, is done. Its reward may still wait to be collected.
class ConditionCompleteQuest : public WatchedCondition {
public:
    bool Current = false;
    int QuestNumer = 0;
    bool IsConditionCompleted() const override;
    FIELDS(ConditionCompleteQuest, WatchedCondition, Current, QuestNumer)
protected:
    void Listen(bool isOn) override;
};

/// The player has come to the quest of that number, or to a later one.
class ConditionQuestCompleted : public WatchedCondition {
public:
    int QuestNumber = 0;
    bool IsConditionCompleted() const override;
    FIELDS(ConditionQuestCompleted, WatchedCondition, QuestNumber)
protected:
    void Listen(bool isOn) override;
};

/// The player has already sent out an expedition.
class ConditionSkipExpeditionTutorial : public PolledCondition {
public:
    bool IsConditionCompleted() const override;
    FIELDS(ConditionSkipExpeditionTutorial, PolledCondition)
};

/// Whether Weapon is carried as the primary (else the secondary) one; with Equipped = false, whether another one is. Without a
/// secondary weapon, no condition on it holds.
class ConditionWeaponEquipped : public PolledCondition {
public:
    bool Primary = true, Equipped = true;
    WeaponSet Weapon{};
    bool IsConditionCompleted() const override;
    FIELDS(ConditionWeaponEquipped, PolledCondition, Primary, Equipped, Weapon)
};

/// The player may choose that difficulty of the challenge.
class ConditionDifficultyChallenge : public PolledCondition {
public:
    Needed<ChallengeConfiguration> Challenge;
    int Difficulty = 1;
    bool IsConditionCompleted() const override;
    FIELDS(ConditionDifficultyChallenge, PolledCondition, Challenge, Difficulty)
};

class ConditionSelectedDifficultyChallenge : public PolledCondition {
public:
    Needed<ChallengeConfiguration> Challenge;
    int Difficulty = 1;
    bool IsConditionCompleted() const override;
    FIELDS(ConditionSelectedDifficultyChallenge, PolledCondition, Challenge, Difficulty)
};

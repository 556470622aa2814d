// One quest: what it asks for, and what it pays. All of them are in content/progression/quests.json.
#pragma once
#include "engine/data/Filled.h"
#include "engine/object/ConfigAsset.h"
#include "game/camp/types.h"
#include "game/economy/Reward.h"
#include "game/expeditions/types.h"
#include "game/hero/types.h"
#include "game/progression/types.h"

class TabData;
struct Milestone;

class QuestData : public ConfigAsset {
public:
    ::QuestType QuestType{-1};
    // Each kind reads those that concern it.
    WeaponSet Weapon{-1};
    ::UpgradeType UpgradeType = ::UpgradeType::Income;
    ::ChallengeType ChallengeType = ::ChallengeType::BossRush;
    ::Currency Currency = ::Currency::Money;
    ::Rarity Rarity = ::Rarity::Common;
    ::ExpeditionRank ExpeditionRank = ::ExpeditionRank::White;
    CampBuilding Building{-1};
    int Tier = 1;
    double RequirementValue = 1;  // so many, or that level
    bool OverrideReward = false;  // it pays its own
    ::Reward Reward;
    double EachTimeMore = 0;      // it comes again and again after the last quest, and asks for so much more each time
    double NeverAbove = std::numeric_limits<double>::max();  // but never for more than there is
    float RewardEachTimeMore = 0; // and pays so much more

    static constexpr Limit limits[] = {{"RequirementValue", {1}}};
    FIELDS(QuestData, ConfigAsset, QuestType, Weapon, UpgradeType, ChallengeType, Currency, Rarity, ExpeditionRank, Building, Tier,
           RequirementValue, OverrideReward, Reward, EachTimeMore, NeverAbove, RewardEachTimeMore)
    void FindMistakes(Mistakes&) const;
};

/// A quest that something waits for: nothing, or why the player never comes there.
std::string JudgeQuest(int number);

/// The chain. A quest's number is its place in it, counted from 1. Saves keep that number, and gates name it: a quest may change,
/// but none moves, and new ones go to the end. After it those that grow come in turns, for as long as the road goes on.
class QuestConfiguration : public ConfigAsset {
public:
    ::Reward Reward;  // of quests without one of their own
    Filled<Ref<QuestData>> Quests;
    OrderedMap<QuestType, Ref<TabData>> Pages;  // where each kind is done; none: in the battle

    const ::Reward& RewardOf(const QuestData& quest) const { return quest.OverrideReward ? quest.Reward : Reward; }
    Ref<TabData> GetPage(QuestType) const;
    void OnEnable() override;
    void FindMistakes(Mistakes&) const;

    FIELDS(QuestConfiguration, ConfigAsset, Reward, Quests, Pages)

private:
    std::string JudgeAim(const QuestData&, const Milestone&) const;
};

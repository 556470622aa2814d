// One quest: what it asks for, and what it pays. All quests are in content/progression/quests.json.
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
    // Each QuestType reads only those of the following fields that concern it.
    WeaponSet Weapon{-1};
    ::UpgradeType UpgradeType = ::UpgradeType::Income;
    ::ChallengeType ChallengeType = ::ChallengeType::BossRush;
    ::Currency Currency = ::Currency::Money;
    ::Rarity Rarity = ::Rarity::Common;
    ::ExpeditionRank ExpeditionRank = ::ExpeditionRank::White;
    CampBuilding Building{-1};
    int Tier = 1;
    double RequirementValue = 1;  // how many, or which level, is asked for
    bool OverrideReward = false;  // pays Reward instead of the chain's reward
    ::Reward Reward;
    double EachTimeMore = 0;      // above 0: comes again and again after the last quest, and asks for this much more each time
    double NeverAbove = std::numeric_limits<double>::max();  // the most that it ever asks for
    float RewardEachTimeMore = 0; // and pays this much more each time

    static constexpr Limit limits[] = {{"RequirementValue", {1}}};
    FIELDS(QuestData, ConfigAsset, QuestType, Weapon, UpgradeType, ChallengeType, Currency, Rarity, ExpeditionRank, Building, Tier,
           RequirementValue, OverrideReward, Reward, EachTimeMore, NeverAbove, RewardEachTimeMore)
    void FindMistakes(Mistakes&) const;
};

/// For whatever waits for a quest number: says why no player reaches that quest, or nothing.
std::string JudgeQuest(int number);

/// The chain of all quests. A quest's number is its place in the chain, counted from 1. Saves and gates use that
/// number: a quest may change, but never move, and new ones go to the end. After the last one, the quests with
/// EachTimeMore are repeated in turns.
class QuestConfiguration : public ConfigAsset {
public:
    ::Reward Reward;  // for quests without OverrideReward
    Filled<Ref<QuestData>> Quests;
    OrderedMap<QuestType, Ref<TabData>> Pages;  // the tab where each kind of quest is done; none: in the battle

    const ::Reward& RewardOf(const QuestData& quest) const { return quest.OverrideReward ? quest.Reward : Reward; }
    Ref<TabData> GetPage(QuestType) const;
    void OnEnable() override;
    void FindMistakes(Mistakes&) const;

    FIELDS(QuestConfiguration, ConfigAsset, Reward, Quests, Pages)

private:
    std::string JudgeAim(const QuestData&, const Milestone&) const;
};

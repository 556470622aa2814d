#include "engine/system/Random.h"
#include "game/allies/AlliesBoard.h"
#include "game/allies/data/AllyData.h"
#include "game/allies/roster/AlliesCollection.h"
#include "game/allies/roster/AlliesManager.h"
#include "game/allies/roster/BenchManager.h"
#include "game/allies/roster/DropAllies.h"
#include "game/economy/Reward.h"
#include "game/facade/GameBoxHelper.h"
#include "game/save/KV_SaveGroup.h"
#include "game/store/VIPReward.h"

// ---- is there room?

bool AlliesManager::CanRecruit(int amount) const {
    return (bench->IsInfiniteRows() && !IsMaxRows(amount)) || FreeSlotsAmount() >= amount;
}

bool AlliesManager::IsMaxRows(int amount) const {
    return bench->AmountRows() >= bench->MaxRows() || bench->WillExtrapolateRows(int(alliesStorage.size()) + amount);
}

// ---- who comes

Ref<AllyData> AlliesManager::GetRandomAllyByRarity(AllyRarity rarity) const {
    std::vector<int> kinds = GetIndexsAlliesByRarity(rarity);
    return kinds.empty() ? allies.front() : allies[Random::Pick(kinds)];
}

AlliesManager::Kinds AlliesManager::GetRandomAlliesByRarity(AllyRarity rarity, int amount) const {
    Kinds drawn;
    for (int i = 0; i < amount; ++i) drawn.push_back(GetRandomAllyByRarity(rarity));
    return drawn;
}

/// The chances of the whole recruiting are those of its beginning, also when the rank rises on the way.
AlliesManager::Kinds AlliesManager::Recruit(int amount, bool isReward) {
    if (IsOn(recruitsTutorial)) return RecruitFirstOfAll();
    if (!isReward && !CanRecruit(amount)) return {};
    Kinds drawn;
    for (int i = 0; i < amount; ++i) drawn.push_back(GetRandomAllyByRarity(AllyRarity(GetDropChance().Drop(GetImproveDrop()))));
    for (auto& kind : drawn) Add(GetIndexAlly(kind), 1, isReward);
    CountRecruits(amount);
    OnFinishManyRecruit.Raise();
    OnRecruitList.Raise(drawn);
    return drawn;
}

DropChance::Improves AlliesManager::GetImproveDrop() const {
    DropChance::Improves improves;
    if (auto subscribed = Subscribed(VIPRewardType::ImprovedGachaDrop))
        for (auto& [rarity, points] : subscribed->ImproveGachaAlly().entries) improves[Rarity(rarity)] = points;
    return improves;
}

/// So that everybody learns to place and to merge with the same ones.
AlliesManager::Kinds AlliesManager::RecruitFirstOfAll() {
    recruitsTutorial->SetValue(false);
    Kinds drawn;
    for (int kind : {17, 17, 17, 5, 11, 15, 15, 20, 12}) drawn.push_back(allies[kind]);
    drawn.push_back(GetRandomAllyByRarity(AllyRarity::Common));
    for (auto& kind : drawn) Add(GetIndexAlly(kind), 1, false);
    CountRecruits(int(drawn.size()));
    OnFinishManyRecruit.Raise();
    return drawn;
}

bool AlliesManager::Recruit(const Ref<AllyData>& kind, bool isReward) {
    int index = GetIndexAlly(kind);
    if (index < 0 || (!isReward && !CanRecruit(1))) return false;
    Add(index, 1, isReward);
    CountRecruits(1);
    return true;
}

bool AlliesManager::CloneAlly(const AllySave& like, bool isReward) {
    if (!Knows(like.IndexAlly) || (!isReward && !CanRecruit(1))) return false;
    Add(like.IndexAlly, like.Tier, isReward);
    CountRecruits(1);
    return true;
}

// ---- they come

/// What was bought or granted may arrive before any battle has begun.
void AlliesManager::Add(int kind, int tier, bool isReward) {
    if (!initialized) bench->Initialize(), Initialize();
    auto ally = std::make_shared<AllySave>();
    ally->IndexAlly = kind, ally->Tier = tier;
    collection->Reach(kind, tier);
    alliesStorage.push_back(ally);
    SaveBench();
    recruitedThisSection = true;
    bench->EnsureEnoughRows(int(alliesStorage.size() + alliesSlot.size()));
    OnRecruit.Raise(ally);
    if (isReward) return;
    ladder.CountPull();
    bool isHigher = ladder.Rise();
    OnPullGacha.Raise(ally);
    if (isHigher) OnRankUp.Raise();
}

void AlliesManager::CountRecruits(int amount) {
    alliesSave->Set("Recruits", AmountRecruited() + amount);
    TheAllies().amountAlliesObtained->SetValue(AmountRecruited());
}

// ---- rewards of the ranks

bool AlliesManager::HasRoomFor(const Reward& reward) const { return reward.RewardType != RewardType::RecruitByRarity || CanRecruit(reward.Count()); }

void AlliesManager::CollectAccumulationReward(int rank, int number, Vector3 position) {
    if (!ladder.Collect({rank, number}, position)) return;
    GameBoxHelper::SendInfoEarn(ladder.GetReward({rank, number}), "allies_rank_reward", number == 1 ? "first_accumulation" : "second_accumulation", "reward");
    OnCollectAccumulationReward.Raise();
}

void AlliesManager::CollectFirstRewardAvailable(Vector3 position) {
    if (auto step = ladder.FindReward()) CollectAccumulationReward(step.rank, step.number, position);
}

bool AlliesManager::GetFirstRewardAvailable(Reward& reward) const {
    auto step = ladder.FindReward();
    if (step) reward = ladder.GetReward(step);
    return bool(step);
}

static const RewardWay giveAllies(RewardType::RecruitByRarity, [](const Reward& reward, const RewardDrops&) {
    auto allies = TheRoster().GetRandomAlliesByRarity(reward.AllyRarity, reward.Count());
    for (auto& kind : allies) TheRoster().Recruit(kind, true);
    TheAllies().showDropAllies->Raise({allies});
});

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
    return (TheAllies().bench->IsInfiniteRows() && !IsMaxRows(amount)) || FreeSlotsAmount() >= amount;
}

bool AlliesManager::IsMaxRows(int amount) const {
    auto& bench = *TheAllies().bench;
    return bench.AmountRows() >= bench.MaxRows() || bench.WillExtrapolateRows(int(alliesStorage.size()) + amount);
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

/// All allies are drawn with the chances of the present rank, also if the rank rises with them.
AlliesManager::Kinds AlliesManager::Recruit(int amount, bool isReward) {
    if (IsOn(recruitsTutorial)) return RecruitFirstOfAll();
    if (!isReward && !CanRecruit(amount)) return {};
    Kinds drawn;
    for (int i = 0; i < amount; ++i) drawn.push_back(GetRandomAllyByRarity(AllyRarity(GetDropChance().Drop(GetImproveDrop()))));
    Add(drawn, 1, isReward);
    OnFinishManyRecruit.Raise();
    OnRecruitList.Raise(drawn);
    return drawn;
}

DropChance::Improves AlliesManager::GetImproveAt(int /*rank*/) const {
    DropChance::Improves improves;
    if (auto subscribed = Subscribed(VIPRewardType::ImprovedGachaDrop))
        for (auto& [rarity, points] : subscribed->ImproveGachaAlly().entries) improves[Rarity(rarity)] = points;
    return improves;
}

/// The player's first ten allies. Nearly all of them are the same for everybody, so that the player learns to place and to merge them.
AlliesManager::Kinds AlliesManager::RecruitFirstOfAll() {
    recruitsTutorial->SetValue(false);
    Kinds drawn;
    for (int kind : {17, 17, 17, 5, 11, 15, 15, 20, 12}) drawn.push_back(allies[kind]);
    drawn.push_back(GetRandomAllyByRarity(AllyRarity::Common));
    Add(drawn, 1, false);
    OnFinishManyRecruit.Raise();
    return drawn;
}

bool AlliesManager::Recruit(const Kinds& kinds, bool isReward) {
    bool areKnown = std::ranges::all_of(kinds, [this](auto& kind) { return GetIndexAlly(kind) >= 0; });
    if (!areKnown || (!isReward && !CanRecruit(int(kinds.size())))) return false;
    Add(kinds, 1, isReward);
    return true;
}

bool AlliesManager::CloneAlly(const AllySave& like, bool isReward) {
    if (!Knows(like.IndexAlly) || (!isReward && !CanRecruit(1))) return false;
    Add({GetAllyData(like)}, like.Tier, isReward);
    return true;
}

// ---- they come

/// Puts new allies on the bench: all of them, before any event tells of the first.
AlliesManager::SavedAllies AlliesManager::Seat(const Kinds& kinds, int tier) {
    SavedAllies recruits;
    for (auto& kind : kinds) {
        auto& ally = recruits.emplace_back(std::make_shared<AllySave>());
        ally->IndexAlly = GetIndexAlly(kind);
        ally->Tier = tier;
    }
    alliesStorage.insert(alliesStorage.end(), recruits.begin(), recruits.end());
    return recruits;
}

/// What was bought or granted may arrive before the first battle has initialized the roster.
void AlliesManager::Add(const Kinds& kinds, int tier, bool isReward) {
    if (!initialized) {
        TheAllies().bench->Initialize();
        Initialize();
    }
    const int rankBefore = Rank();
    const SavedAllies recruits = Seat(kinds, tier);
    for (std::size_t i = 0; !isReward && i < recruits.size(); ++i) {
        ladder.CountPull();
        ladder.Rise();
    }
    SaveBench();
    alliesSave->Set("Recruits", AmountRecruited() + int(recruits.size()));
    recruitedThisSection = true;

    for (auto& ally : recruits) collection->Reach(ally->IndexAlly, tier);
    TheAllies().amountAlliesObtained->SetValue(AmountRecruited());
    GrowBench();
    for (auto& ally : recruits) {
        OnRecruit.Raise(ally);
        if (!isReward) OnPullGacha.Raise(ally);
    }
    for (int rank = rankBefore; rank < Rank(); ++rank) OnRankUp.Raise();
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
    TheRoster().Recruit(allies, true);
    TheAllies().showDropAllies->Raise({allies});
});

/*
 * Draws the weapons of a supply, counts the supplies opened and raises the rank, whose chances the
 * draws use. Opening takes two calls: OpenSupply() only draws, while OnOpenSupply() counts, saves
 * and may call RankUp(). Initialize() reads the rank, the count and the collected rewards from the
 * save group, so it has to come before the others. Rewards become due by the count and are
 * collected once each, remembered by a key of rank and number.
 */
#include "game/economy/supplies/SupplyDropConfiguration.h"
#include "engine/object/Contains.h"
#include "game/facade/GameBoxHelper.h"
#include "game/economy/supplies/SupplyDropData.h"
#include "game/hero/skills/PassiveSkillValues.h"
#include "game/hero/weapons/WeaponManager.h"
#include "game/save/KV_SaveGroup.h"

REGISTER(SupplyDropConfiguration);
REGISTER_AS(SharedEvent<SupplyDropData>, SupplyDropDataEvent);

static constexpr int rankOfEpicSkill = 80;
/// What the first supply of all holds, so that everybody learns with the same weapons.
static const std::vector<WeaponSet>& GetTutorialSupply() {
    using enum WeaponSet;
    static const std::vector<WeaponSet> weapons{Knife, BaseballBat, Pistol, WhipProtagonist, Pistol, BaseballBat, Knife, BaseballBat, WhipProtagonist, Pistol,
                                                BaseballBat, Pistol, Bow, WhipProtagonist, Bow, BaseballBat, WhipProtagonist, BaseballBat, Bow, WhipProtagonist};
    return weapons;
}

void SupplyDropConfiguration::Initialize() {
    int saved = save->Get("Rank", 0);
    rank = std::clamp(saved, 0, int(Ranks.size()) - 1);
    if (rank != saved) Log::Warning("[SupplyDropConfiguration] There is no rank {} any more: {} takes its place", saved, rank);
    amountSuppliesOpened = save->Get("AmountOpened", 0);
    // Needs the count from the line above. While that is 0, each Initialize() sets the flag again,
    // so a first supply that was drawn but not counted is repeated.
    if (supplyTutorial && amountSuppliesOpened == 0) supplyTutorial->SetValue(true);
    accumulationRewards = save->Get("AccumulationRewards", std::vector<std::string>());
}

int SupplyDropConfiguration::GetAmountCards() const {
    bool hasMore = PS_SPP_CRD_BON && PS_SPP_CRD_BON->Active();
    // The bonus loses its fraction: 5 cards and a value of 2.7 make 7.
    return SupplyWeaponCardsDropped + (hasMore ? int(PS_SPP_CRD_BON->X()) : 0);
}

std::vector<WeaponSet> SupplyDropConfiguration::OpenSupply(int amount) {
    if (IsOn(supplyTutorial)) {
        // Cleared before the fixed list is returned, so that the next supply is drawn by chance.
        // The list ignores the amount.
        supplyTutorial->SetValue(false);
        return GetTutorialSupply();
    }
    return DrawWeapons(amount);
}

std::vector<WeaponSet> SupplyDropConfiguration::DrawWeapons(int amount) const {
    std::vector<WeaponSet> drawn;
    // Each card draws its own rarity first, then a weapon of it, with the chances of the current
    // rank.
    for (int i = 0; i < amount; ++i) drawn.push_back(WeaponManager::GetRandomWeaponByRarity(GetDropChance().Drop(GetImproveDrop())));
    return drawn;
}

void SupplyDropConfiguration::OnOpenSupply() {
    save->Set("AmountOpened", ++amountSuppliesOpened);
    // Raised before the rank changes, so its listeners still see the old one.
    OnAmountSuppliesChange.Raise();
    // With several ranks due, each further supply brings one; at the last rank only the count goes
    // on.
    if (amountSuppliesOpened >= Ranks[std::size_t(rank)].PullsForRankUp && rank + 1 < int(Ranks.size())) RankUp();
}

void SupplyDropConfiguration::RankUp() {
    save->Set("Rank", ++rank);
    OnRankUp.Raise();
}

float SupplyDropConfiguration::GetRankProgress(int of) const {
    int begin = of > 0 ? Ranks[std::size_t(of - 1)].PullsForRankUp : 0, end = Ranks[std::size_t(of)].PullsForRankUp;
    return end > begin ? std::clamp(float(amountSuppliesOpened - begin) / float(end - begin), 0.f, 1.f) : 1;
}

const DropChance& SupplyDropConfiguration::GetDropChanceByRank(int of) const { return Ranks[std::size_t(std::clamp(of, 0, int(Ranks.size()) - 1))].DropChance; }

DropChance::Improves SupplyDropConfiguration::GetImproveDrop() const {
    DropChance::Improves improves;
    // Ranks count from 0, so this starts at the 81st. A value of 5 makes Drop() draw up to 105
    // instead of 100.
    if (PS_EPC_CHC_INR && PS_EPC_CHC_INR->Active() && rank >= rankOfEpicSkill) improves[Rarity::Epic] = PS_EPC_CHC_INR->X();
    return improves;
}

int SupplyDropConfiguration::GetRankUnlockRarity(Rarity rarity) const {
    auto first = std::ranges::find_if(Ranks, [&](auto& one) { return one.DropChance.GetProbabilityValue(rarity) > 0; });
    // 1 also stands for a rarity that no rank gives.
    return first == Ranks.end() ? 1 : int(first - Ranks.begin()) + 1;
}

// ---- rewards of the ranks

static std::string GetRewardKey(int rank, int number) { return fmt::format("{}-{}", rank, number); }

const Reward& SupplyDropConfiguration::GetReward(Step step) const {
    const DropRank& of = Ranks[std::size_t(step.rank)];
    return step.number == 1 ? of.FirstAccumulation : of.SecondAccumulation;
}

bool SupplyDropConfiguration::IsAccumulationReached(int of, int number) const {
    const DropRank& wanted = Ranks[std::size_t(of)];
    // The second reward waits for the end of its rank, while the first of a lower rank is due
    // whatever the count.
    if (number == 2) return amountSuppliesOpened >= wanted.PullsForRankUp;
    return of < rank || (of == rank && amountSuppliesOpened >= wanted.PullsForFirstAccuulation);
}

bool SupplyDropConfiguration::CanCollectAccumulationReward(int of, int number) const {
    return IsAccumulationReached(of, number) && !Contains(accumulationRewards, GetRewardKey(of, number));
}

void SupplyDropConfiguration::CollectAccumulationReward(int of, int number, Vector3 position) {
    if (!CanCollectAccumulationReward(of, number)) return;
    const Reward& reward = GetReward({of, number});
    accumulationRewards.push_back(GetRewardKey(of, number));  // first, so that it is never granted twice
    save->Set("AccumulationRewards", accumulationRewards);
    if (position == Vector3(0)) reward.CollectReward();
    else reward.CollectReward(3, position);
    // Rewards of other types are granted too, but not reported here.
    if (reward.RewardType == RewardType::Currency)
        GameBoxHelper::SendInfoEarn(reward.Currency, reward.Amount, "supply_rank_reward", number == 1 ? "first_accumulation" : "second_accumulation", "reward");
    OnAccumulationRewardCollected.Raise();
}

SupplyDropConfiguration::Step SupplyDropConfiguration::FindReward() const {
    for (int of = 0; of <= rank; ++of) {
        // CanCollectAccumulationReward() doesn't look at the flag, so it is checked here. Within a
        // rank the first reward goes before the second.
        if (Ranks[std::size_t(of)].HasFirstAccuulation && CanCollectAccumulationReward(of, 1)) return {of, 1};
        if (CanCollectAccumulationReward(of, 2)) return {of, 2};
    }
    return {};
}

bool SupplyDropConfiguration::GetFirstRewardAvailabe(Reward& reward) const {
    Step step = FindReward();
    // Without a waiting reward the caller's object stays as it was.
    if (step.rank >= 0) reward = GetReward(step);
    return step.rank >= 0;
}

void SupplyDropConfiguration::CollectFirstRewardAvailabe() {
    Step step = FindReward();
    if (step.rank >= 0) CollectAccumulationReward(step.rank, step.number);
}

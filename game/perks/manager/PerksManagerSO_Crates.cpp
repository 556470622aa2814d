// Crates hold cards of perks. The player gets them for ingots, for a coupon or a video, or out of the bank that rewards fill.
#include "game/ads/rewards/CouponOrVideo.h"
#include "game/core/economy/KV_Currency.h"
#include "game/economy/Reward.h"
#include "game/facade/GameBoxHelper.h"
#include "game/core/time/InternetTimeHelper.h"
#include "game/core/time/TimeHelper.h"
#include "game/economy/Spend.h"
#include "game/perks/data/PerkSO.h"
#include "game/perks/manager/PerksManagerSO.h"
#include "game/save/KV_SaveGroup.h"
#include "game/ui/alerts/KV_AlertManager.h"

static constexpr const char* alertOfCrates = "Hero/Perks/Crate";

void PerksManagerSO::LoadCrates() {
    ladder.Load(*save);
    bank = save->Get("Bank", firstBank);
    freeUseds = save->Get("FreeUseds", 0);
    nextFreeCrate = TimeHelper::GetEndOfWait(save->Get("NextFreeCrates", ""), TimeSpan::FromMinutes(freeCratesReloadTime));
    CheckFreeTime();
}

void PerksManagerSO::CheckFreeTime() {
    if (freeUseds == 0 || InternetTimeHelper::TimeNow() < nextFreeCrate) return;
    save->Set("FreeUseds", freeUseds = 0);
    OnChangeFreeUses.Raise();
}

bool PerksManagerSO::CanBuyCrate() const { return CanPay(currency, price); }

void PerksManagerSO::AddBank(int amount) {
    save->Set("Bank", bank = Saturate<int>(double(bank) + amount));
    KV_AlertManager::AddAlert(alertOfCrates);
    OnChangeBank.Raise();
    OnAddBank.Raise(amount);
}

/// Its cards come before anybody hears of it, as they do for a video.
void PerksManagerSO::UseCrateBank() {
    if (!CanUseBank()) return;
    save->Set("Bank", --bank);
    OpenCrate("reward");
    if (bank == 0) KV_AlertManager::RemoveAlert(alertOfCrates);
    OnChangeBank.Raise();
    OnUseBank.Raise();
}

void PerksManagerSO::BuyCrate() {
    if (CanBuyCrate() && Spend(currency, price, "exchange", "popup_crate_perk", "button_crate")) OpenCrate("ingots");
}

void PerksManagerSO::RewardedCrate() {
    if (!CanUseFree()) return;
    CouponOrVideo{.request = RewardRequest::PerkCrateButton, .placement = "popup_crate_perk", .detail = "button_crate"}.Take([self = Ref(this)](CouponOrVideo::Offer paid) {
        if (self) paid == CouponOrVideo::Offer::Coupons ? self->OpenCrate("coupon") : self->OpenRewardCrate();
    });
}

/// The first one of a period says when the next period begins.
void PerksManagerSO::OpenRewardCrate() {
    save->Set("FreeUseds", ++freeUseds);
    if (freeUseds == 1) {
        nextFreeCrate = InternetTimeHelper::TimeNow() + TimeSpan::FromMinutes(freeCratesReloadTime);
        save->Set("NextFreeCrates", TimeHelper::TimeFormatted(nextFreeCrate));
    }
    OpenCrate("RV");
    OnChangeFreeUses.Raise();
}

void PerksManagerSO::OpenCrate(std::string method) {
    Perks cards = AmountCrateOpened() == 0 && !firstOpenCrate.empty() ? firstOpenCrate : GetDropCrate();
    for (auto& perk : cards) perk->AddCards(1);
    ladder.CountPull();
    openedPerkCrate->SetValue(true);
    OnOpenPerkCrate.Raise(cards);
    OnOpenPerkCrateWithInfo.Raise(cards, method);
    isOpening = true;
    ShowPerkDrop.Raise(cards);
    isOpening = false;
    OnAmountSuppliesChange.Raise();
    if (ladder.Rise()) OnRankUp.Raise();
}

PerksManagerSO::Perks PerksManagerSO::GetDropCrate(int amount) const {
    Perks drawn;
    for (int i = 0; i < amount; ++i) {
        auto perk = GetRandomPerkByRarity(GetDropChance().Drop(GetImproveDrop()));
        if (!perk) perk = GetRandomPerkByRarity(Rarity::Common);  // no perk has that rarity
        if (perk) drawn.push_back(perk);
    }
    return drawn;
}

void PerksManagerSO::EarnRandomRarityPerks(Rarity rarity, int amount) {
    Perks cards = GetRandomPerksByRarity(rarity, amount);
    for (auto& perk : cards) perk->AddCards(1);
    ShowPerkDrop.Raise(cards);
}

void PerksManagerSO::DropCrate(Vector3 position, float value) { dropCrates->Raise(KV_DropSpawnData{dropPerk, position, value}); }

// ---- their ranks

void PerksManagerSO::CollectAccumulationReward(int index, int number, Vector3 position) {
    if (!ladder.Collect({index, number}, position)) return;
    GameBoxHelper::SendInfoEarn(ladder.GetReward({index, number}), "perk_rank_reward", number == 1 ? "first_accumulation" : "second_accumulation", "reward");
    OnAccumulationRewardCollected.Raise();
}

// ---- as screens see any supply of cards

TimeSpan PerksManagerSO::GetTimeToFree() const { return nextFreeCrate - InternetTimeHelper::TimeNow(); }

bool PerksManagerSO::Open() {
    bool canOpen = CanOpen();
    if (CanUseBank()) UseCrateBank();
    else if (canOpen) BuyCrate();
    return canOpen;
}

void PerksManagerSO::Watch(const Handler<>& changed) {
    for (auto* event : {&OnInitialize, &OnChangeBank, &OnChangeFreeUses, &OnRankUp, &OnAmountSuppliesChange, &OnAccumulationRewardCollected}) event->Register(changed);
}

static CardFind MakeCard(const PerkSO& perk, std::ptrdiff_t shown) {
    int needed = perk.AmountToUpgrade();
    return {.what = Ref(const_cast<PerkSO*>(&perk)),
            .name = perk.perkName.Get(),
            .icon = perk.icon,
            .rarity = perk.rarity,
            .isNew = perk.Level() == 1 && perk.AmountCards() == shown,
            .cardsText = perk.GetCardsText(),
            .cardsShare = needed > 0 ? float(perk.AmountCards()) / float(needed) : 1,
            .canUpgrade = perk.CanUpgradeByCards()};
}

void PerksManagerSO::ShowCards(const Perks& found) {
    std::vector<CardFind> cards;
    for (auto& perk : found) cards.push_back(MakeCard(*perk, std::ranges::count(found, perk)));
    Show(std::move(cards));
}

// ---- as rewards, which may come before any battle has begun

static const RewardWay givePerks(RewardType::RandomPerkByRarity, [](const Reward& reward, const RewardDrops&) {
    ThePerks().Initialize();
    ThePerks().EarnRandomRarityPerks(reward.PerkRarity, reward.Count());
});
static const RewardWay giveCrates(RewardType::PerkCrate, [](const Reward& reward, const RewardDrops& drops) {
    ThePerks().Initialize();
    if (drops.amount > 0) ThePerks().DropCrate(drops.from, float(drops.amount));
    ThePerks().AddBank(reward.Count());
});

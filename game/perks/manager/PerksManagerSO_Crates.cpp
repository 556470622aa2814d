// Perk crates hold cards of perks. The player opens one for ingots, for a coupon or a video, or out of the bank that rewards fill.
#include "game/economy/Reward.h"
#include "game/economy/rewards/Worth.h"
#include "game/perks/data/PerkSO.h"
#include "game/perks/manager/PerksManagerSO.h"

PerksManagerSO::PerksManagerSO()
    : CardSupply({ranks, "AmountCrateOpened", 1}, {"Bank", "FreeUseds", "NextFreeCrates"},
                 {RewardType::PerkCrate, "popup_crate_perk", "button_crate", "perk_rank_reward"}) {}

void PerksManagerSO::OpenOne(const std::string& payment) {
    Perks cards = AmountCrateOpened() == 0 && !firstOpenCrate.empty() ? firstOpenCrate : GetDropCrate(Worth::Cards(amountPerksToDrop));
    for (auto& perk : cards) perk->AddCards(1);
    openedPerkCrate->SetValue(true);
    OnOpenPerkCrate.Raise(cards);
    OnOpenPerkCrateWithInfo.Raise(cards, payment);
    isOpening = true;
    ShowPerkDrop.Raise(cards);
    isOpening = false;
    OnOpenSupply();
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

// ---- as screens show them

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
    ThePerks().EarnRandomRarityPerks(reward.PerkRarity, int(Worth::Today(reward)));
});
static const RewardWay giveCrates(RewardType::PerkCrate, [](const Reward& reward, const RewardDrops& drops) {
    ThePerks().Initialize();
    if (drops.amount > 0) ThePerks().DropCrate(drops.from, float(drops.amount));
    ThePerks().AddBank(reward.Count());
});

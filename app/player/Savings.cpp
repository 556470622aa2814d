/*
 * Decides whether the player should leave a button alone because its price would eat into his
 * savings. The constructor sets aside all the ingots he has and then half of what he earns;
 * AreNeededFor compares the rest with the price read from the button's labels. Once no locked hero
 * is sold for ingots, he may spend everything.
 */
#include "app/player/Savings.h"
#include "engine/data/Content.h"
#include "engine/object/Query.h"
#include "engine/ui/Label.h"
#include "game/core/economy/KV_Currency.h"
#include "game/facade/GameBoxHelper.h"
#include "game/hero/HeroData.h"
#include "game/progression/quests/UIQuests.h"
#include "game/store/window/UIHeroStore.h"
#include <algorithm>
#include <cstdlib>

static KV_Currency& Ingots() { return *GameBoxHelper::GetCurrency(Currency::Ingot); }

Savings::Savings() : heroes(Statics<Content>().All<HeroData>()), aside(Ingots().Value()) {
    Ingots().EarnedEvent.Register(this, [this](double amount) { aside += amount / 2; });
}

static bool IsSoldForIngots(const HeroData* hero) {
    auto& price = hero->PurchaseConfiguration;
    return hero->Locked() && price.Price == Purchase::PriceType::Currency && price.Currency == Currency::Ingot;
}

/// The price in ingots that is written on a button; 0 if it costs something else.
static double ReadIngots(const SceneObject& button) {
    const std::string icon = GameBoxHelper::GetEmoji(Currency::Ingot);
    for (auto* label : button.GetAllInChildren<Label>())
        if (std::size_t at = label->GetText().find(icon); at != std::string::npos) return std::atof(label->GetText().c_str() + at + icon.size());
    return 0;
}

bool Savings::AreNeededFor(const SceneObject& button) {
    if (button.Get<UIQuests>()) return false;  // there the ingots are a reward, not a price
    double price = ReadIngots(button), purse = Ingots().Value();
    // Spending can leave the purse below the savings; without this, the free part would be
    // negative.
    aside = std::min(aside, purse);
    // With 300 ingots and 200 aside, a button for 120 is refused, as just 100 are free.
    return price > 0 && !button.GetInParents<UIHeroStore>() && price > purse - aside && std::ranges::any_of(heroes, IsSoldForIngots);
}

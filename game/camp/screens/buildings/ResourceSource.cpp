/*
 * Decides on each Show whether a price is out of reach for lack of a currency, and which building
 * to point to. The result is kept in source, which the button's handler reads at the moment of the
 * tap.
 */
#include "game/camp/screens/buildings/ResourceSource.h"
#include "engine/data/Registry.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/camp/model/BuildingData.h"
#include "game/camp/model/BuildingResourceProduction.h"
#include "game/camp/model/CampSectionManager.h"
#include "game/economy/Purchase.h"
#include "game/facade/GameBoxHelper.h"

REGISTER(ResourceSource);

void ResourceSource::OnCreate() {
    go->onClick.Register(this, [this] { if (source) onGo.Raise(source); });
}

// Takes the first building in the manager's order that produces the currency; buildings without a
// production are skipped, and nullptr means that none matches.
static Ref<BuildingData> FindSource(Currency currency) {
    for (auto& building : CampSectionManager::Instance()->Buildings())
        if (building->ResourceProduction && building->ResourceProduction->Resource == currency) return building;
    return nullptr;
}

void ResourceSource::Show(const Purchase& price, const BuildingData& asking) {
    bool isShort = price.Price == Purchase::PriceType::Currency && !price.CanBuy();
    source = isShort ? FindSource(price.Currency) : nullptr;
    // A building can't send the player to itself, so the line is hidden then.
    if (source.Get() == &asking) source = nullptr;
    GetObject().SetActive(bool(source));
    if (source) text->SetText(moreLocalized.Get(GameBoxHelper::GetEmoji(price.Currency), source->Name.Get()));
}

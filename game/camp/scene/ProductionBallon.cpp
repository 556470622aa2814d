/*
 * Sets the icon before it switches the bubble on, so that a hidden bubble doesn't reappear with
 * its previous currency.
 */
#include "game/camp/scene/ProductionBallon.h"
#include "engine/data/Registry.h"
#include "engine/ui/Picture.h"
#include "game/core/economy/KV_Currency.h"
#include "game/facade/GameBoxHelper.h"

REGISTER(ProductionBallon);

void ProductionBallon::Show(Currency currency) {
    spriteRenderer->SetSprite(GameBoxHelper::GetCurrency(currency)->Icon());
    GetObject().SetActive(true);
}

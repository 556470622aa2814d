#include "game/store/offers/ButtonStoreFreeOffers.h"
#include "engine/data/Registry.h"
#include "engine/object/SceneObject.h"
#include "game/core/registry/AssetsBox.h"

REGISTER(ButtonStoreFreeOffers);

void ButtonStoreFreeOffers::OnFirstFrame() {
    AssetsBox::LevelVariable()->onChange.Register(this, &ButtonStoreFreeOffers::CheckLevel);
    CheckLevel();
}

void ButtonStoreFreeOffers::CheckLevel() { buttonFreeOffers->SetActive(AssetsBox::Level() >= levelShow.GetValue()); }

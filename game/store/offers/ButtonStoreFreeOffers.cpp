#include "game/store/offers/ButtonStoreFreeOffers.h"
#include "engine/data/Registry.h"
#include "engine/object/SceneObject.h"
#include "game/core/RunBoard.h"

REGISTER(ButtonStoreFreeOffers);

void ButtonStoreFreeOffers::OnFirstFrame() {
    TheRun().currentLevel->RegisterChange({this, &ButtonStoreFreeOffers::OnLevelChanged});
    OnLevelChanged();
}

void ButtonStoreFreeOffers::OnLevelChanged() { buttonFreeOffers->SetActive(TheRun().Level() >= levelShow.GetValue()); }

#include "game/store/offers/ButtonStoreFreeOffers.h"
#include "engine/data/Registry.h"
#include "engine/object/SceneObject.h"
#include "game/core/RunBoard.h"
#include "game/ui/alerts/KV_AlertManager.h"

REGISTER(ButtonStoreFreeOffers);

void ButtonStoreFreeOffers::OnFrame() {
    buttonFreeOffers->SetActive(TheRun().currentLevel->GetValue() >= levelShow.GetValue() && KV_AlertManager::HasAlert(alert));
}

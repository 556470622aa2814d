#include "game/economy/drops/DropCurrencies.h"
#include "engine/data/Registry.h"
#include "engine/ui/Element.h"
#include "engine/view/camera/Camera.h"
#include "game/core/economy/KV_Currency.h"
#include "game/facade/GameBoxHelper.h"

REGISTER(DropCurrencies);

void DropCurrencies::OnFirstFrame() {
    if (Active == ActiveType::OnStart) Drop();
    if (Active == ActiveType::OnEvent && onEvent) onEvent->Register(this, &DropCurrencies::Drop);
}

/// Coins are drawn on the screen, so a place in the world is converted to pixels.
void DropCurrencies::Drop() {
    auto wallet = GameBoxHelper::GetCurrency(currency);
    if (!wallet) return;
    Vector3 at = positionDrop->GetPosition();
    if (auto* camera = Camera::GetMain(); camera && !Element::Of(*positionDrop)) at = Vector3(Vector2(camera->ToScreen(at)), 0);
    for (int i = 0; i < amount; ++i) wallet->SpawnDrop(value, at);
}

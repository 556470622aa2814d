#include "game/level/display/HealthBarsController.h"
#include "engine/data/Registry.h"
#include "engine/view/View.h"
#include "engine/view/camera/Camera.h"

REGISTER(HealthBarsController);

void HealthBarsController::OnFirstFrame() {
    for (auto& lost : levelLost) lost->Register(this, [this] { for (auto& shown : healthBars) if (shown.bar) shown.bar->Hide(); });
}

/// Instance() would make a controller that has no bars to give, and that would stand in the way of the battle's own.
Ref<UIHealthBar> HealthBarsController::Give(SceneObject& target, HealthBarColor color, Vector3 offset, float scale, bool smooth) {
    if (!HasInstance()) return nullptr;
    return Instance()->AddBar(target, color, offset, scale, smooth);
}

Ref<UIHealthBar> HealthBarsController::AddBar(SceneObject& target, HealthBarColor color, Vector3 offset, float scale, bool smooth) {
    RemoveBar(target);
    SceneObject* object = templateHealthBar ? templateHealthBar->Get(target.GetPosition()) : nullptr;
    auto* bar = object ? object->Get<UIHealthBar>() : nullptr;
    if (!bar) return nullptr;
    std::erase_if(healthBars, [bar](const Shown& shown) { return shown.bar == bar; });  // an empty pool takes one from another fighter
    bar->Setup(color, target, offset, scale > 0 ? scale : 0.3f, smooth);
    healthBars.push_back({&target, bar});
    return bar;
}

void HealthBarsController::RemoveBar(SceneObject& target) {
    auto shown = std::ranges::find(healthBars, Ref<SceneObject>(&target), &Shown::target);
    if (shown == healthBars.end()) return;
    Ref<UIHealthBar> bar = shown->bar;
    healthBars.erase(shown);
    if (bar) templateHealthBar->Recycle(&bar->GetObject());  // this ends a running fade, whose handler may call RemoveBar() again
}

void HealthBarsController::TakeBack(Ref<UIHealthBar>& bar, SceneObject& target) {
    if (bar && HasInstance()) Instance()->RemoveBar(target);
    bar = nullptr;
}

/// Moves each health bar to its fighter's place, if there is a picture to draw.
void HealthBarsController::OnAfterFrame() {
    if (!View::Get()) return;
    const Camera* camera = Camera::GetMain();
    for (auto& [target, bar] : healthBars)
        if (bar) bar->UpdateBarPosition(camera);
}

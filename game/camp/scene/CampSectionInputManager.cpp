/*
 * Picks the target of a touch in a fixed order: the floating signs come before whatever stands in
 * the world behind them.
 */
#include "game/camp/scene/CampSectionInputManager.h"
#include "engine/data/Registry.h"
#include "game/camp/scene/PanZoom.h"
#include "game/camp/scene/UIBuildingsInfoController.h"

REGISTER(CampSectionInputManager);

bool CampSectionInputManager::CanInteract() const {
    auto* panZoom = Get<PanZoom>();
    return !panZoom || !panZoom->ActionDid();
}

SceneObject* CampSectionInputManager::FindAt(Vector2 pixel) const {
    // After a pan or zoom the camera's own object is the answer, so the tap reaches no building.
    if (!CanInteract()) return &GetObject();
    auto* bars = UIBuildingsInfoController::Instance();
    SceneObject* named = bars ? bars->FindTarget(pixel) : nullptr;
    return named ? named : WorldReach::FindAt(pixel);
}

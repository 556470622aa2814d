#include "game/camp/scene/CampSectionInputManager.h"
#include "engine/physics/Physics.h"
#include "engine/ui/pointer/Pointer.h"
#include "engine/view/camera/Camera.h"
#include "game/camp/scene/Building.h"
#include "game/camp/scene/PanZoom.h"
#include "game/camp/scene/UIBuildingsInfoController.h"
#include "game/core/library/KV_InputHelper.h"

REGISTER(CampSectionInputManager);

void CampSectionInputManager::OnCreate() { panZoom = TheWorld().Find<PanZoom>(true); }
bool CampSectionInputManager::CanInteract() const { return !panZoom || !panZoom->ActionDid(); }

Building* CampSectionInputManager::TryGetBuilding(Vector2 pixel) const {
    auto* bars = UIBuildingsInfoController::Instance();
    if (SceneObject* named = bars ? bars->FindTarget(pixel) : nullptr) return named->Get<Building>();
    auto [origin, direction] = camera->ScreenRay(pixel);
    auto hit = Physics::Ray(origin, direction, 1000, layers);
    return hit ? hit->Get<Building>() : nullptr;
}

void CampSectionInputManager::OnFrame() {
    auto touches = KV_InputHelperUnscaled::GetTouches();
    if (touches.empty()) return;
    const Touch& touch = touches[0];
    bool isFree = !KV_InputHelperUnscaled::IsOverUIObject(touch.position) && !Pointer::IsSecondTap(touch.position);  // nor meant for a panel that has just closed
    if (touch.phase == TouchPhase::Began) building = isFree ? TryGetBuilding(touch.position) : nullptr;
    if (touch.phase != TouchPhase::Ended) return;
    Ref<Building> pressed = std::exchange(building, nullptr);
    if (!pressed || !isFree || !CanInteract() || TryGetBuilding(touch.position) != pressed.Get()) return;
    Pointer::AnswerTap(touch.position, [&] { pressed->OnClick(); });
}

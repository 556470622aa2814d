#include "engine/ui/pointer/WorldReach.h"
#include "engine/data/Registry.h"
#include "engine/physics/Physics.h"
#include "engine/view/camera/Camera.h"

REGISTER(WorldReach);

static std::vector<WorldReach*>& AllReaches() { return Statics<std::vector<WorldReach*>>(); }
const std::vector<WorldReach*>& WorldReach::GetAll() { return AllReaches(); }

void WorldReach::OnEnable() { AllReaches().push_back(this); }
void WorldReach::OnDisable() { std::erase(AllReaches(), this); }

SceneObject* WorldReach::FindAt(Vector2 pixel) const {
    auto* camera = Camera::GetMain();
    if (!camera) return nullptr;
    auto [origin, direction] = camera->ScreenRay(pixel);
    auto hit = Physics::Ray(origin, direction, 1000, layers);
    return hit ? &hit->collider->GetObject() : &GetObject();
}

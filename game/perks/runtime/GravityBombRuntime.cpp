#include "game/perks/runtime/GravityBombRuntime.h"
#include "engine/data/Registry.h"
#include "game/level/enemies/ailments/EnemyAilments.h"
#include "game/level/enemies/EnemyController.h"

REGISTER(GravityBombRuntime);

static constexpr float degreesASecond = 540;
static constexpr float holdSeconds = 0.2f;  // held enemies neither fight nor avoid each other: for a heap of hundreds that would take too long

/// Bursts once the hero has passed it: else it would drag the dead through him, and fill the picture of the camera that follows him.
void GravityBombRuntime::OnWork(float battleSeconds) {
    if (Cast().owner->GetPosition().z > GetObject().GetPosition().z + 0.5f) return Finish();
    for (auto& enemy : Cast().EnemiesAround(GetObject().GetPosition())) {
        auto* walker = dynamic_cast<EnemyController*>(enemy.Get());  // others stay, such as a vault's door
        if (!walker || walker->Died()) continue;
        if (!walker->IsBoss()) walker->ailments->HoldFor(holdSeconds);
        Pull(walker->GetObject(), battleSeconds);
    }
    PerkAreaRuntime::OnWork(battleSeconds);
}

void GravityBombRuntime::Pull(SceneObject& enemy, float battleSeconds) const {
    Vector3 way = (GetObject().GetPosition() - enemy.GetPosition()) * Vector3(1, 0, 1);
    float distance = glm::length(way);
    if (distance < 0.001f) return;
    way /= distance;
    float step = attractForce * battleSeconds;
    enemy.SetPosition(enemy.GetPosition() + way * (step > distance ? distance * 0.95f : step));  // never past the middle
    Quaternion wanted = TurnFromDegrees({0, glm::degrees(std::atan2(way.x, way.z)), 0}), turn = enemy.GetTurn();
    float angle = 2 * glm::degrees(std::acos(std::min(std::abs(glm::dot(turn, wanted)), 1.f)));
    enemy.SetTurn(angle < 0.1f ? wanted : glm::slerp(turn, wanted, std::min(degreesASecond * battleSeconds / angle, 1.f)));
}

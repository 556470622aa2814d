#include "game/hero/weapons/ThrownBlade.h"
#include "engine/data/Registry.h"
#include "game/level/GameSpeed.h"

REGISTER(ThrownBlade);

void ThrownBlade::Configure(const BulletData& given, Vector3 farthest, Vector3 start) {
    data = given;
    out = farthest;
    home = start;
    hit.clear();
    initialized = going = true;
    isBack = false;
}

void ThrownBlade::OnFrame() {
    if (!initialized) return;
    SceneObject& self = GetObject();
    Vector3 from = self.GetPosition(), goal = going ? out : home;
    float step = data.Speed * BattleDelta(), distance = glm::distance(from, goal);
    bool isThere = distance <= step;
    self.SetPosition(isThere ? goal : glm::mix(from, goal, step / distance));
    self.SetTurn(self.GetTurn() * TurnFromDegrees({spin * BattleDelta(), 0, 0}));
    HitAround(data, self.GetPosition(), radius, hit);
    if (!isThere) return;
    if (!std::exchange(going, false)) return self.SetActive(false);
    hit.clear();
}

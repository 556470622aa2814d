#include "game/audio_fx/props/Trajectory.h"
#include "engine/data/Registry.h"
#include "engine/effect/LineEffect.h"
#include "engine/physics/Physics.h"

REGISTER(Trajectory);

void Trajectory::OnFrame() {
    auto* line = Get<LineEffect>();
    if (isTrajectoryVisible && line && line->IsEnabled()) RenderArc(speed, angle, resolution);
}

float Trajectory::TrajectoryDistance(float speed, float radians, float gravity, float height) {
    const float up = std::sin(radians) * speed;
    return std::cos(radians) * speed / gravity * (up + std::sqrt(up * up + 2 * gravity * height));
}

void Trajectory::RenderArc(float launchSpeed, float degrees, int pieces) {
    auto* line = Get<LineEffect>();
    if (!line || pieces < 1) return;
    const float gravity = -Physics::gravity.y, radians = glm::radians(degrees), across = std::cos(radians) * launchSpeed;
    const float distance = TrajectoryDistance(launchSpeed, radians, gravity, 0);
    line->isInWorld = false;
    line->SetPointCount(pieces + 1);
    for (int i = 0; i <= pieces; ++i) {
        const float far = distance * float(i) / float(pieces);
        line->SetPoint(i, {0, far * std::tan(radians) - far * far * gravity / (2 * across * across), far});
    }
}

void Trajectory::HideTrajectory() { if (auto* line = Get<LineEffect>()) line->SetEnabled(false); }
void Trajectory::ShowTrajectory() { if (auto* line = Get<LineEffect>()) line->SetEnabled(isTrajectoryVisible); }

Vector3 Trajectory::GetLaunchVelocity() const {
    const Vector3 way(0, std::tan(glm::radians(angle)), 1);
    return glm::length(way) > 1e-5f ? speed * glm::normalize(way) : Vector3(0);
}

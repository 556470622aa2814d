#include "game/audio_fx/props/Trajectory.h"
#include "engine/data/Registry.h"
#include "engine/data/Template.h"
#include "engine/effect/LineEffect.h"
#include "engine/figure/FigureModel.h"
#include "engine/physics/Physics.h"

REGISTER(Trajectory);

static float ValueOf(const Ref<SharedFloat>& variable, float otherwise) { return variable ? variable->GetValue() : otherwise; }

void Trajectory::OnFrame() {
    auto* line = Get<LineEffect>();
    if (!isTrajectoryVisible || !line) return;
    if (line->IsEnabled()) RenderArc(speed, angle, resolution);
    else for (auto& dot : dotsGO) if (dot) dot->SetActive(false);
}

float Trajectory::TrajectoryDistance(float speed, float radians, float gravity, float height) {
    const float up = std::sin(radians) * speed;
    return std::cos(radians) * speed / gravity * (up + std::sqrt(up * up + 2 * gravity * height));
}

void Trajectory::RenderArc(float launchSpeed, float degrees, int pieces) {
    auto* line = Get<LineEffect>();
    if (!line || pieces < 1) return;
    const float gravity = -Physics::gravity.y, radians = glm::radians(degrees), across = std::cos(radians) * launchSpeed;
    const float distance = TrajectoryDistance(launchSpeed, radians, gravity, 0), step = ValueOf(deltaTransparencyTrajectory, 0);
    line->isInWorld = false;
    line->SetPointCount(pieces + 1);
    for (int i = 0; i <= pieces; ++i) {
        const float far = distance * float(i) / float(pieces);
        const Vector3 point(0, far * std::tan(radians) - far * far * gravity / (2 * across * across), far);
        line->SetPoint(i, point);
        PlaceDot(std::size_t(i), point, std::max(1 - step * float(i), ValueOf(maxTransparencyTrajectory, 0)));
    }
}

void Trajectory::PlaceDot(std::size_t index, Vector3 at, float opacity) {
    if (index >= dotsGO.size()) {
        if (!dotTemplate) return;
        dotsGO.push_back(&dotTemplate->Instantiate());
    }
    if (!dotsGO[index]) return;
    SceneObject& dot = *dotsGO[index];
    dot.SetParent(GetObject().GetParent(), false);
    dot.SetLocalPosition(at);
    dot.SetLocalScale(Vector3(ValueOf(dotRadiusTrajectory, 1)));
    if (auto* figure = dot.Get<FigureModel>()) figure->SetPaint(Paint::Dither, opacity);
    dot.SetActive(true);
}

void Trajectory::HideTrajectory() { if (auto* line = Get<LineEffect>()) line->SetEnabled(false); }
void Trajectory::ShowTrajectory() { if (auto* line = Get<LineEffect>()) line->SetEnabled(isTrajectoryVisible); }

Vector3 Trajectory::GetLaunchVelocity() const {
    const Vector3 way(0, std::tan(glm::radians(angle)), 1);
    return glm::length(way) > 1e-5f ? speed * glm::normalize(way) : Vector3(0);
}

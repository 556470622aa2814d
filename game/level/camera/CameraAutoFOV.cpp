#include "game/level/camera/CameraAutoFOV.h"
#include "engine/data/Registry.h"
#include "engine/view/Screen.h"
#include "engine/view/camera/Camera.h"
#include "engine/view/camera/VirtualCamera.h"
#include "game/ui/widgets/WindowShape.h"

REGISTER(CameraAutoFOV);

float CameraAutoFOV::GetVerticalFOV(float aspect) const {
    float across = std::tan(glm::radians(referenceVerticalFOV) / 2) * referenceAspectRatio;
    float wideness = std::clamp((aspect - WindowShape::usuallyWideFrom) / (16 / 9.f - WindowShape::usuallyWideFrom), 0.f, 1.f);
    return glm::degrees(2 * std::atan(across / std::min(aspect, referenceAspectRatio) / std::lerp(1.f, nearerWhenWide, wideness)));
}

void CameraAutoFOV::OnCreate() {
    Statics<Screen>().onResize.Register(this, &CameraAutoFOV::Fit);
    Fit();
}

void CameraAutoFOV::Fit() {
    Vector2 screen = Screen::GetSize();
    float vertical = GetVerticalFOV(screen.x / screen.y);
    if (auto* own = Get<VirtualCamera>()) own->fieldOfView = vertical;
    else if (auto* main = Camera::GetMain()) main->SetFieldOfView(vertical);
}

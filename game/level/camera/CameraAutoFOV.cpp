#include "game/level/camera/CameraAutoFOV.h"
#include "engine/data/Registry.h"
#include "engine/view/Screen.h"
#include "engine/view/camera/Camera.h"
#include "engine/view/camera/VirtualCamera.h"

REGISTER(CameraAutoFOV);

float CameraAutoFOV::GetVerticalFOV(float aspect) const {
    float across = std::tan(glm::radians(referenceVerticalFOV) / 2) * referenceAspectRatio;
    return glm::degrees(2 * std::atan(across / std::min(aspect, referenceAspectRatio) / (aspect > 1 ? nearerWhenWide : 1)));
}

void CameraAutoFOV::OnCreate() {
    Vector2 screen = Screen::GetSize();
    float vertical = GetVerticalFOV(screen.x / screen.y);
    if (auto* own = Get<VirtualCamera>()) own->fieldOfView = vertical;
    else if (auto* main = Camera::GetMain()) main->SetFieldOfView(vertical);
}

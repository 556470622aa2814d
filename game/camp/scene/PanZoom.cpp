#include "game/camp/scene/PanZoom.h"
#include "engine/data/Registry.h"
#include "engine/input/Input.h"
#include "engine/ui/pointer/Pointer.h"
#include "engine/view/camera/Camera.h"
#include "game/camp/CampBoard.h"
#include "game/facade/GameBoxHelper.h"
#include "game/ui/windows/LevelBreak.h"

REGISTER(PanZoom);

Camera* PanZoom::GetCamera() const {
    if (!cam) cam = Get<Camera>();
    return cam.Get();
}
float PanZoom::Zoom() const { return GetCamera() ? GetCamera()->orthographicSize : 35; }
void PanZoom::Vibrate() const { GameBoxHelper::StartVibration(vibrationFeedback); }

void PanZoom::OnCreate() { startPosition = GetObject().GetPosition(); }

void PanZoom::OnFirstFrame() {
    TheCamp().setCampCamera->Register(this, &PanZoom::SetCameraPosition);
    if (GetCamera() && cam->orthographicSize >= zoomOutMax) cam->orthographicSize = GetFarthest();
}

void PanZoom::OnDestroy() { Input::SetMultiTouch(false); }

bool PanZoom::IsStopped() const { return !GetCamera() || autoMove.IsRunning() || stopInput; }

void PanZoom::OnFrame() {
    Input::SetMultiTouch(true);  // in each frame, since the map switches it off when it closes above the camp
    if (IsCovered()) StopInputs();
    if (IsStopped()) return;
    auto& touches = Input::GetTouches();
    if (isHeld && touches.size() == 2) Pinch(touches[0], touches[1]);
    if (Input::GetWheel() != 0 && !Pointer::IsOverInterface(Input::GetPointer())) ZoomBy(Input::GetWheel() * 0.6f);  // metres for each notch
}

/// The point of the ground below a pixel, whatever stands in front of it. A drag keeps this point under the finger.
Vector3 PanZoom::GetGround(Vector2 pixel) const {
    ViewRay ray = GetCamera()->ScreenRay(pixel);
    return ray.At(-ray.origin.y / std::min(ray.direction.y, -1e-3f));
}

void PanZoom::Pinch(const Touch& one, const Touch& other) {
    if (!std::exchange(wasZooming, true)) Vibrate();
    float now = glm::distance(one.position, other.position), before = glm::distance(one.position - one.delta, other.position - other.delta);
    ZoomBy((now - before) * 0.01f);
}

void PanZoom::OnPointerDown(const PointerEvent& finger) {
    isHeld = true;
    touchStart = GetGround(finger.position);
    Vibrate();
}

void PanZoom::OnDrag(const PointerEvent& finger) {
    if (wasZooming || IsStopped()) return;
    wasMoved = true;
    Vector3 to = touchStart - GetGround(finger.position) + GetObject().GetPosition();
    to.x = std::clamp(to.x, startPosition.x + minX, startPosition.x + maxX);
    to.z = std::clamp(to.z, startPosition.z + minZ, startPosition.z + maxZ);
    GetObject().SetPosition({to.x, startPosition.y, to.z});
}

float PanZoom::GetFarthest() const { return std::max(zoomOutMax, across / 2 / cam->GetAspect()); }
void PanZoom::ZoomBy(float metres) { cam->orthographicSize = std::clamp(cam->orthographicSize - metres, zoomOutMin, GetFarthest()); }

/// Resets the gesture after all others have had their frame: what handles a tap can still ask whether the camera has moved.
void PanZoom::OnAfterFrame() {
    if (!Input::GetTouches().empty()) return;
    if (ActionDid()) Vibrate();
    isHeld = stopInput = wasZooming = wasMoved = false;
}

void PanZoom::SetCameraPosition(Vector3 to) {
    StopInputs();
    autoMove.Kill();
    autoMove = Tween::MoveLocally(GetObject(), to, 1, Clock::Real);
    autoMove.SetEase(Ease::InQuad).OnComplete(this, &PanZoom::StopInputs);  // also ignores fingers that came during the move
}

void PanZoom::StopInputs() {
    wasZooming = wasMoved = false;
    stopInput = true;
}

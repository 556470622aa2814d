#include "game/camp/scene/PanZoom.h"
#include "engine/data/Registry.h"
#include "engine/view/camera/Camera.h"
#include "game/camp/CampBoard.h"
#include "game/core/library/KV_InputHelper.h"
#include "game/facade/GameBoxHelper.h"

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
    if (stopInputCamp) stopInputCamp->onChange.Register(this, &PanZoom::StopInputs);
    if (GetCamera() && cam->orthographicSize >= zoomOutMax) cam->orthographicSize = GetFarthest();
}

void PanZoom::OnDestroy() { Input::SetMultiTouch(false); }

void PanZoom::OnFrame() {
    Input::SetMultiTouch(true);  // in each frame: the map, which lay over the camp, has switched it off
    if (!GetCamera() || autoMove.IsRunning() || IsOn(stopInputCamp) || stopInput) return;
    auto touches = KV_InputHelperUnscaled::GetTouches();
    if (!touches.empty() && !ActionDid() && KV_InputHelperUnscaled::IsOverUIObject(touches[0].position)) {
        stopInput = true;
        return;
    }
    if (touches.size() == 2) Pinch(touches[0], touches[1]);
    else if (!touches.empty() && !wasZooming) Drag(touches[0]);
    if (Input::GetWheel() != 0 && !KV_InputHelperUnscaled::IsOverUIObject(Input::GetPointer())) ZoomBy(Input::GetWheel() * 0.6f);  // a notch is a tenth of 6
}

/// Where a finger touches the ground: there it holds the world, whatever stands between.
Vector3 PanZoom::GetGround(Vector2 pixel) const {
    ViewRay ray = GetCamera()->ScreenRay(pixel);
    return ray.At(-ray.origin.y / std::min(ray.direction.y, -1e-3f));
}

void PanZoom::Pinch(const Touch& one, const Touch& other) {
    if (!std::exchange(wasZooming, true)) Vibrate();
    float now = glm::distance(one.position, other.position), before = glm::distance(one.position - one.delta, other.position - other.delta);
    ZoomBy((now - before) * 0.01f);
}

void PanZoom::Drag(const Touch& touch) {
    if (touch.phase == TouchPhase::Began) {
        touchStart = GetGround(touch.position);
        Vibrate();
    }
    Vector3 at = GetObject().GetPosition(), under = GetGround(touch.position), to = touchStart - under + at;
    wasMoved = wasMoved || glm::distance(touchStart, under) > 0.1f;
    to.x = std::clamp(to.x, startPosition.x + minX, startPosition.x + maxX);
    to.z = std::clamp(to.z, startPosition.z + minZ, startPosition.z + maxZ);
    GetObject().SetPosition({to.x, startPosition.y, to.z});
    if (touch.phase == TouchPhase::Ended) Vibrate();
}

float PanZoom::GetFarthest() const { return std::max(zoomOutMax, across / 2 / cam->GetAspect()); }
void PanZoom::ZoomBy(float metres) { cam->orthographicSize = std::clamp(cam->orthographicSize - metres, zoomOutMin, GetFarthest()); }

/// After all others: whoever acts on a tap still sees whether the camera has moved.
void PanZoom::OnAfterFrame() {
    if (!KV_InputHelperUnscaled::GetTouches().empty()) return;
    if (ActionDid()) Vibrate();
    stopInput = wasZooming = wasMoved = false;
}

void PanZoom::SetCameraPosition(Vector3 to) {
    StopInputs();
    autoMove.Kill();
    autoMove = Tween::MoveLocally(GetObject(), to, 1, Clock::Real);
    autoMove.SetEase(Ease::InQuad).OnComplete(this, &PanZoom::StopInputs);  // a finger that came meanwhile holds nothing
}

void PanZoom::StopInputs() {
    wasZooming = wasMoved = false;
    stopInput = true;
}

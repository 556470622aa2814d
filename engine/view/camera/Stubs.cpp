#include "engine/data/Registry.h"
#include "engine/view/camera/Camera.h"
#include "engine/view/camera/CameraBrain.h"
#include "engine/view/camera/LivePicture.h"
REGISTER(Camera);
REGISTER(CameraBrain);
REGISTER(VirtualCamera);
REGISTER(LivePicture);
void Visible::Enter(Component& of) { self = &of; }
void Visible::Leave() { self = nullptr; }
void Visibility::Update() {}
Camera* Camera::GetMain() { return TheWorld().Find<Camera>(); }
Vector3 Camera::ToScreen(Vector3 world) const { return world; }
Vector3 Camera::ToViewport(Vector3 world) const { return world; }
Vector3 Camera::ToWorld(Vector3 screen) const { return screen; }
ViewRay Camera::ScreenRay(Vector2) const { return {}; }
ViewRay Camera::ViewportRay(Vector2) const { return {}; }
Vector2 Camera::GetPixelSize() const { return {720, 1280}; }
Matrix Camera::GetView() const { return Matrix(1); }
Matrix Camera::GetProjection() const { return Matrix(1); }
bool Camera::Shows(const Bounds&) const { return true; }
void Camera::OnEnable() {}
void Camera::OnDisable() {}
void VirtualCamera::OnEnable() {}
void VirtualCamera::OnDisable() {}
void CameraBrain::ManualUpdate() {}
void CameraBrain::UpdateAll() {}
void CameraBrain::OnEnable() {}
void CameraBrain::OnDisable() {}

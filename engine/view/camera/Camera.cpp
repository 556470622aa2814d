#include "engine/view/camera/Camera.h"
#include "engine/data/Registry.h"
#include "engine/object/Roster.h"
#include "engine/view/Screen.h"
#include "engine/view/camera/LivePicture.h"
#include <glm/gtc/matrix_transform.hpp>

REGISTER(Camera);

void Camera::OnEnable() { Statics<Roster<Camera>>().Enter(*this); }
void Camera::OnDisable() { Statics<Roster<Camera>>().Leave(*this); }

std::span<Camera* const> Camera::GetAll() { return Statics<Roster<Camera>>().GetAll(); }

Camera* Camera::GetMain() {
    Camera* found = nullptr;
    for (Camera* one : GetAll()) {
        if (!one || !Lives::IsAlive(one->id) || one->picture) continue;
        auto worth = [](const Camera& camera) { return std::pair(camera.priority, camera.GetObject().tag == "MainCamera"); };
        if (!found || worth(*one) > worth(*found)) found = one;
    }
    return found;
}

Vector2 Camera::GetPixelSize() const { return picture ? Vector2(picture->GetPixels()) : Screen::GetSize(); }

Matrix Camera::GetView() const {
    const SceneObject& object = GetObject();
    Vector3 eye = object.GetPosition();
    return glm::lookAt(eye, eye + object.GetAhead(), object.GetUp());
}

Matrix Camera::GetProjection() const {
    if (isOrthographic) {
        float high = orthographicSize, wide = high * GetAspect();
        return glm::ortho(-wide, wide, -high, high, nearest, farthest);
    }
    return glm::perspective(glm::radians(fieldOfView), GetAspect(), nearest, farthest);
}

Vector3 Camera::ToViewport(Vector3 world) const {
    Vector4 seen = GetView() * Vector4(world, 1), shown = GetProjection() * seen;
    float depth = isOrthographic ? 1 : std::abs(shown.w) < 1e-6f ? 1e-6f : shown.w;
    return {shown.x / depth * 0.5f + 0.5f, shown.y / depth * 0.5f + 0.5f, seen.z};
}
Vector3 Camera::ToScreen(Vector3 world) const { return ToViewport(world) * Vector3(GetPixelSize(), 1); }

ViewRay Camera::ViewportRay(Vector2 viewport) const {
    const SceneObject& object = GetObject();
    Vector2 spot = viewport * 2.f - 1.f;
    if (isOrthographic) {
        Vector3 beside = (object.GetRight() * spot.x * GetAspect() + object.GetUp() * spot.y) * orthographicSize;
        return {object.GetPosition() + beside, object.GetAhead()};
    }
    float high = std::tan(glm::radians(fieldOfView) / 2);
    return {object.GetPosition(), glm::normalize(object.GetAhead() + object.GetRight() * spot.x * high * GetAspect() + object.GetUp() * spot.y * high)};
}
ViewRay Camera::ScreenRay(Vector2 screen) const { return ViewportRay(screen / GetPixelSize()); }

Vector3 Camera::ToWorld(Vector3 screen) const {
    ViewRay ray = ScreenRay(screen);
    return ray.At(screen.z / std::max(glm::dot(ray.direction, GetObject().GetAhead()), 1e-6f));
}

bool Camera::Shows(const Bounds& ball) const {
    const SceneObject& object = GetObject();
    Vector3 way = ball.middle - object.GetPosition();
    float ahead = glm::dot(way, object.GetAhead()), right = std::abs(glm::dot(way, object.GetRight())), up = std::abs(glm::dot(way, object.GetUp()));
    if (ahead < nearest - ball.radius || ahead > farthest + ball.radius) return false;
    if (isOrthographic) return up < orthographicSize + ball.radius && right < orthographicSize * GetAspect() + ball.radius;
    float high = std::tan(glm::radians(fieldOfView) / 2), wide = high * GetAspect();  // half the view's size, a metre ahead
    return up - ahead * high < ball.radius * std::sqrt(1 + high * high) && right - ahead * wide < ball.radius * std::sqrt(1 + wide * wide);
}

// A camera: looks at the world from its object's place, along the object's z axis. It also works in a headless game, with a
// screen of the usual size. Screen positions are pixels from the lower left; their z is the depth in metres.
#pragma once
#include "engine/object/Component.h"
#include "engine/physics/LayerMask.h"
#include "engine/view/camera/Visibility.h"

class LivePicture;

struct ViewRay {
    Vector3 origin{0}, direction{0, 0, 1};
    Vector3 At(float distance) const { return origin + direction * distance; }
};

class Camera : public Component {
public:
    float fieldOfView = 60;  // degrees from the lower to the upper edge
    bool isOrthographic = false;
    float orthographicSize = 5;  // metres from the middle to the upper edge
    float nearest = 0.5f, farthest = 250;
    int priority = 0;            // the highest is shown on the screen: a scene that covers the battle has a higher one
    LayerMask culling;           // the layers that it shows
    Ref<LivePicture> picture;    // if set, the camera draws into this picture instead of the screen

    /// The enabled camera of the highest priority that draws on the screen, or null. Of several, one with the tag "MainCamera" is
    /// preferred, then the first.
    static Camera* GetMain();
    static std::span<Camera* const> GetAll();  // all enabled cameras

    Vector3 ToScreen(Vector3 world) const;  // z is negative behind the camera
    Vector3 ToViewport(Vector3 world) const;  // x and y from 0 to 1
    Vector3 ToWorld(Vector3 screen) const;  // the place at the depth z
    ViewRay ScreenRay(Vector2 screen) const;
    ViewRay ViewportRay(Vector2 viewport) const;

    Vector2 GetPixelSize() const;
    float GetAspect() const { return GetPixelSize().x / GetPixelSize().y; }
    Matrix GetView() const;        // from the world to the camera
    Matrix GetProjection() const;  // from the camera to the picture
    bool Shows(const Bounds&) const;

    void SetFieldOfView(float to) { fieldOfView = to; }
    void SetCulling(LayerMask to) { culling = to; }
    LayerMask GetCulling() const { return culling; }

    static constexpr Limit limits[] = {{"fieldOfView", {1, 170}}};
    FIELDS(Camera, Component, fieldOfView, isOrthographic, orthographicSize, nearest, farthest, priority, culling, picture)
    OPERATIONS(Camera, SetFieldOfView)

protected:
    void OnEnable() override;
    void OnDisable() override;
};

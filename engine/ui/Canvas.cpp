#include "engine/ui/Canvas.h"
#include "engine/object/Roster.h"
#include "engine/ui/layout/Layout.h"
#include "engine/view/camera/Camera.h"

REGISTER(Canvas);

void Canvas::OnCreate() {
    auto& element = GetObject().GetOrAdd<Element>();
    if (element.arrangement == Arrangement::None) element.arrangement = Arrangement::Layers;
    element.canvas = this;
}
static Roster<Canvas>& HangingCanvases() { return Statics<Roster<Canvas>>(); }
void Canvas::HangAll() { HangingCanvases().Each([](Canvas& one) { one.HangOver(); }); }

void Canvas::OnEnable() {
    Get<Element>()->JoinLayers();
    if (space == CanvasSpace::World) {
        HangingCanvases().Enter(*this);
        HangOver();
    }
}
void Canvas::OnDisable() {
    if (auto* element = Get<Element>()) element->JoinLayers();
    if (space == CanvasSpace::World) HangingCanvases().Leave(*this);
}
void Canvas::OnDestroy() {
    auto* element = Get<Element>();
    if (!element || element->canvas != this) return;
    element->canvas = nullptr;
    element->JoinLayers();
}

void Canvas::SetOrder(int to) {
    order = to;
    Get<Element>()->JoinLayers();
    Layout::Get().SortLayersAnew();
}

/// Moves a canvas of the world to the place on the screen where the camera sees its parent object.
void Canvas::HangOver() {
    Camera* camera = Camera::GetMain();
    SceneObject* holder = GetObject().GetParent();
    if (!camera) return;
    Vector3 seen = camera->ToScreen((holder ? holder->GetPosition() : Vector3(0)) + offset);
    bool isSeen = seen.z > 0;
    float scale = Layout::Get().GetPixelsPerUnit();
    if (unitsPerMetre > 0 && isSeen) {
        float metre = camera->GetProjection()[1][1] * camera->GetPixelSize().y / 2;  // pixels, at a distance of one
        scale = metre / (camera->isOrthographic ? 1 : seen.z) / unitsPerMetre;
    }
    Matrix now(scale);
    now[3] = isSeen ? Vector4(seen.x, seen.y, 0, 1) : Vector4(-1e5f, -1e5f, 0, 1);  // behind the camera: moved far off the screen
    if (std::exchange(origin, now) != now) GetObject().ExpectMove();
}

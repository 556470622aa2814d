#include "engine/ui/Element.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Group.h"
#include "engine/ui/layout/Layout.h"
#include "engine/data/NodePlan.h"
#include "engine/ui/look/Surface.h"
#include "engine/ui/pointer/Pointer.h"

REGISTER_LOOK(Element);
static const bool areChildWordsKnown = RegisterChildWord({"layers", "Element", "arrangement", "Layers"}) &&
                                       RegisterChildWord({"row", "Element", "arrangement", "Row"}) &&
                                       RegisterChildWord({"column", "Element", "arrangement", "Column"});

Element::~Element() = default;

Element* Element::Of(const SceneObject& object) {
    Placer* placer = object.GetPlacer();
    return placer ? placer->AsElement() : nullptr;
}
Element* Element::GetParent() const {
    SceneObject* parent = GetObject().GetParent();
    return parent ? Of(*parent) : nullptr;
}
Canvas* Element::GetCanvas() const {
    for (const Element* one = this; one; one = one->GetParent())
        if (one->canvas) return one->canvas;
    return nullptr;
}

// ---- life

/// If the parent is a plain object within the interface, it gets an Element, too: the layout needs an unbroken chain of them.
void Element::OnCreate() {
    GetObject().SetPlacer(this);
    group = Get<Group>();
    SceneObject* parent = GetObject().GetParent();
    bool isWithinInterface = parent && !parent->GetPlacer() && parent->GetInParents<Element>(true);
    if (!isWithinInterface) return;
    auto& between = parent->Add<Element>();
    between.arrangement = Arrangement::Layers;
}

void Element::OnEnable() {
    if (!Pointer::HasAsked(3)) ComeUnasked();  // an animation that the player's tap began may show the element seconds later
    JoinLayers();
    Resize();
}

void Element::OnDisable() {
    if (std::exchange(isInLayers, false)) Layout::Get().RemoveLayer(*this);
    if (Element* parent = GetParent(); parent && !afloat) parent->Resize();
}

void Element::OnDestroy() {
    if (GetObject().GetPlacer() == this) GetObject().SetPlacer(nullptr);
}

bool Element::IsLayer() const { return !GetParent() || (canvas && canvas->IsEnabled() && canvas->order); }

void Element::JoinLayers() {
    bool isLayer = IsActiveAndEnabled() && IsLayer();
    if (std::exchange(isInLayers, isLayer) == isLayer) return;
    isLayer ? Layout::Get().AddLayer(*this) : Layout::Get().RemoveLayer(*this);
}

bool Element::IsShownByParent() const { return visible && !isInLayers && (!canvas || canvas->IsEnabled()); }

bool Element::IsOnScreen() const {
    for (const Element* one = this; one; one = one->GetParent())
        if (!one->visible || (one->canvas && !one->canvas->IsEnabled())) return false;
    return true;
}
float Element::GetAlphaAbove() const {
    Element* parent = GetParent();
    return parent ? parent->alpha * parent->GetAlphaAbove() : 1;
}

bool Element::TakesPointers() const {
    return catches.value_or(on || Get<PointerPressed>() || Get<PointerClicked>() || Get<PointerDragged>());
}

// ---- layout

/// Marks the element for a new layout, with everything that may change around it. Nothing does around an element that floats over
/// its parent, such as a coin that appears, or that has a fixed size, such as a button with a countdown: these are laid out
/// alone.
void Element::Resize() {
    isOld = true;
    Element* top = this;
    while (Element* parent = top->GetParent()) {
        bool hasOwnSize = top != this && top->size.x > 0 && top->size.y > 0;
        if ((top->afloat || hasOwnSize) && !parent->isOld) break;
        if (std::exchange(parent->isOld, true)) return;  // a parent that was already marked has marked those above it
        top = parent;
    }
    Layout::Get().AddOld(*top);
}

void Element::Settle() { Layout::Get().Settle(); }

/// Code has set the object's position: keeps it as a shift from the place that the layout gives.
void Element::Moved() {
    Vector2 now = GetObject().GetGivenPosition();
    if (!isPut || now == put) return;  // not laid out yet, or only turned or scaled
    Settle();
    Vector2 rest = GetRest();
    shift = {now.x - rest.x, rest.y - now.y};
    PutInPlace();
}

void Element::Regrouped() {
    if (!IsActiveAndEnabled()) return;
    JoinLayers();
    if (isInLayers || GetInChildren<Canvas>(true)) Layout::Get().SortLayersAnew();
    Resize();
}

const Matrix* Element::GetOrigin() const {
    if (GetParent()) return nullptr;
    return canvas && canvas->space == CanvasSpace::World ? &canvas->origin : &Layout::Get().GetOrigin();
}

/// Measured from the parent's pivot; for a root from the window's lower left, or from the place in the world that it hangs over.
Vector2 Element::GetRest() const {
    Vector2 place = Vector2(box.x, box.y) + pivot * Vector2(box.width, box.height);
    if (Element* parent = GetParent()) place -= parent->pivot * Vector2(parent->box.width, parent->box.height);
    else if (!canvas || canvas->space == CanvasSpace::Screen) return {place.x, Layout::Get().GetScreenSize().y - place.y};
    return {place.x, -place.y};
}

/// An object that was created at a position, by Instantiate(position), begins there: keeps that as a shift.
void Element::KeepGivenPlace() {
    Vector2 given = GetObject().GetGivenPosition();
    if (std::exchange(isPut, true) || given == Vector2(0)) return;
    if (!GetParent()) given /= GetPixelsPerUnit();
    Vector2 rest = GetRest();
    shift = {given.x - rest.x, rest.y - given.y};
}

void Element::PutInPlace() {
    KeepGivenPlace();
    put = GetRest() + Vector2(shift.x, -shift.y);
    GetObject().Place(Vector3(put, GetObject().GetGivenPosition().z));
}

Vector2 Element::GetSize() const {
    Layout::Get().Settle();
    return {box.width, box.height};
}
void Element::SetSize(Vector2 to) {
    if (std::exchange(size, to) != to) Resize();
}
void Element::SetAnchoredPosition(Vector2 to) {
    Settle();
    shift = {to.x, -to.y};
    isPut = true;
    PutInPlace();
}
void Element::SetAt(Vector2 to) {
    if (std::exchange(at, to) != to) Resize();
}
void Element::SetPart(float to) {
    if (std::exchange(part, to) != to) Resize();
}
void Element::SetColumns(int to) {
    if (std::exchange(columns, to) != to) Resize();
}
void Element::SetAfloat(bool to) {
    if (std::exchange(afloat, to) == to) return;
    if (Element* parent = GetParent()) parent->Resize();
    Resize();
}

// ---- what appears without the player's doing

void Element::ComeUnasked() { cameUnasked = Time::Unscaled(); }
void Element::OfferUnasked(bool to) { offeredUnasked = to ? Time::Unscaled() : -1; }

/// Called before the layout moves the element to `to`. If it moves by more than half its size, it may slip under the player's
/// finger, so that counts as coming unasked; growing and trembling doesn't.
void Element::Jump(const Rect& to) {
    bool isFar = std::abs(to.x - box.x) * 2 > box.width || std::abs(to.y - box.y) * 2 > box.height;
    if (isPut && isFar && box.width > 0 && !Pointer::HasAsked(0.5)) ComeUnasked();
}

/// When the element or one of its parents last came or changed its meaning unasked, in true time; negative if never.
double Element::GetComing() const {
    double latest = -1;
    for (const Element* one = this; one; one = one->GetParent()) latest = std::max({latest, one->cameUnasked, one->offeredUnasked});
    return latest;
}

// ---- in pixels

float Element::GetPixelsPerUnit() const {
    const Element* top = this;
    while (const Element* parent = top->GetParent()) top = parent;
    return (*top->GetOrigin())[0][0];
}

std::array<Vector2, 4> Element::GetCorners() const {
    const Matrix& place = GetObject().GetPlace();
    Vector2 low = Vector2(box.width, box.height) * Vector2(-pivot.x, pivot.y - 1), high = low + Vector2(box.width, box.height);
    auto corner = [&](float x, float y) { return Vector2(place * Vector4(x, y, 0, 1)); };
    return {corner(low.x, low.y), corner(low.x, high.y), corner(high.x, high.y), corner(high.x, low.y)};
}

Rect Element::GetRect() const {
    auto corners = GetCorners();
    Vector2 low = glm::min(glm::min(corners[0], corners[1]), glm::min(corners[2], corners[3]));
    Vector2 high = glm::max(glm::max(corners[0], corners[1]), glm::max(corners[2], corners[3]));
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}

Vector2 Element::GetMiddle() const {
    auto corners = GetCorners();
    return (corners[0] + corners[2]) * 0.5f;
}

bool Element::Contains(Vector2 pixel) const {
    const Matrix& place = GetObject().GetPlace();
    Vector2 across = Vector2(place[0]) * box.width, up = Vector2(place[1]) * box.height;
    Vector2 way = pixel - Vector2(place[3]) + across * pivot.x + up * (1 - pivot.y);
    float area = across.x * up.y - across.y * up.x;
    if (area == 0) return false;
    float x = (way.x * up.y - way.y * up.x) / area, y = (across.x * way.y - across.y * way.x) / area;
    return x >= 0 && x < 1 && y >= 0 && y < 1;
}

bool Element::Overlaps(const Element& other) const { return GetRect().Overlaps(other.GetRect()); }

void Element::SetSurface(const std::string& name) {
    if (on.name == name && (on.look || name.empty())) return;
    bool wasOn = bool(on);
    float lip = on ? on.look->lip + on.look->sink : 0;
    on = SurfaceName(name);
    if (wasOn != bool(on) || lip != (on ? on.look->lip + on.look->sink : 0)) Resize();
}

/*
 * Helpers for random choices, scene objects, vectors, rectangles, cameras, colliders and number
 * texts. They keep no state of their own and build on a few basic ones: the setters of single axes
 * go through Change3(), rectangle tests and limits through Extend(), and turns in the plane
 * through CreateVector2AngleRad(). Functions with Deg in their name convert and call their Rad
 * twin or the reverse. The axis setters change the object in place and return it, so calls can be
 * chained.
 */
#include "game/spare/library/KV_UtilityExtras.h"
#include "engine/data/Template.h"
#include "engine/physics/Collider.h"
#include "engine/prefs/Preferences.h"
#include "engine/text/NumberText.h"
#include "engine/ui/Canvas.h"
#include "engine/view/camera/Camera.h"
#include "game/core/numbers/KV_KiloFormat.h"
#include <bit>
#include <charconv>
#include <cmath>
#include <numeric>

// Draws without repetition from minIndex to maxIndex, both included. Length 5 with 1 to 3 gives
// these three numbers in random order, then 0, 0.
std::vector<int> KV_Utility::RandomIndexArray(int length, int minIndex, int maxIndex) {
    // A reversed range gives an empty pool instead of a huge size.
    std::vector<int> pool(std::size_t(std::max(maxIndex - minIndex + 1, 0)));
    std::iota(pool.begin(), pool.end(), minIndex);
    std::vector<int> drawn(std::size_t(std::max(length, 0)));
    for (int& number : drawn) if (!pool.empty()) number = RemoveRandomElement(pool, false);
    return drawn;
}

Vector2 KV_Utility::RandomOnUnitCircle() { return CreateVector2AngleDeg(Random::Range(0.f, 360.f)); }
int KV_Utility::RandomSign() { return RandomBool() ? -1 : 1; }
bool KV_Utility::RandomBool() { return Random::Share() < 0.5; }

// A negative extendDistance keeps the position away from the edges.
Vector2 KV_Utility::RandomPosition(const Rect& area, float extendDistance) {
    Rect wide = Extend(area, extendDistance);
    float x = Random::Range(wide.x, wide.x + wide.width);
    return {x, Random::Range(wide.y, wide.y + wide.height)};
}

// The size is cut to the area first, so the result always fits: in a width of 10, a wanted 4 can
// start 0 to 6 from the left, and a wanted 12 becomes 10 and starts at the left edge.
Rect KV_Utility::RandomSubRect(const Rect& area, float width, float height) {
    width = std::min(width, area.width);
    height = std::min(height, area.height);
    float x = Random::Range(area.x, area.x + area.width - width);
    return {x, Random::Range(area.y, area.y + area.height - height), width, height};
}

SceneObject& KV_Utility::InstantiateTemplate(const Template& from, Vector3 position, const Quaternion& turn, SceneObject* parent) {
    return from.Instantiate(position, turn, parent);
}
void KV_Utility::DestroyAllChildren(SceneObject& object) { TheWorld().DestroyChildren(object); }

void KV_Utility::DisableAllChildren(SceneObject& object) {
    auto children = object.GetChildren();
    // Walks over a copy, because switching a child off can run code that changes the list of
    // children.
    for (auto& child : std::vector(children.begin(), children.end())) child->SetActive(false);
}

// The search starts at the parent, so the object itself is never the answer. Null if no ancestor
// has the tag.
SceneObject* KV_Utility::FindParentWithTag(const SceneObject& object, std::string_view tag) {
    SceneObject* parent = object.GetParent();
    while (parent && parent->tag != tag) parent = parent->GetParent();
    return parent;
}

// Goes depth first, with each child before its own descendants; the given parent isn't tested. The
// pointers don't own the objects.
std::vector<SceneObject*> KV_Utility::FindObjectsWithTag(const SceneObject& parent, std::string_view tag) {
    std::vector<SceneObject*> found;
    for (auto& child : parent.GetChildren()) {
        if (child->tag == tag) found.push_back(child.get());
        for (SceneObject* below : FindObjectsWithTag(*child, tag)) found.push_back(below);
    }
    return found;
}

// Cuts at the first mark, so "Gem(Copy)(Copy)" becomes "Gem". Without a mark, find() returns npos
// and substr() keeps the whole name.
std::string KV_Utility::GetNameWithoutCopy(const SceneObject& object) {
    return object.name.substr(0, object.name.find("(Copy)"));
}

void KV_Utility::StripCopyFromName(SceneObject& object) { object.name = GetNameWithoutCopy(object); }

// In this and the following setters an empty Maybe keeps its axis: with only y given as 5, (1, 2,
// 3) becomes (1, 5, 3).
SceneObject& KV_Utility::SetPosition(SceneObject& object, Maybe x, Maybe y, Maybe z) {
    object.SetPosition(Change3(object.GetPosition(), x, y, z));
    return object;
}
SceneObject& KV_Utility::SetLocalPosition(SceneObject& object, Maybe x, Maybe y, Maybe z) {
    object.SetLocalPosition(Change3(object.GetLocalPosition(), x, y, z));
    return object;
}
SceneObject& KV_Utility::SetLocalScale(SceneObject& object, Maybe x, Maybe y, Maybe z) {
    object.SetLocalScale(Change3(object.GetLocalScale(), x, y, z));
    return object;
}
SceneObject& KV_Utility::SetEulerAngles(SceneObject& object, Maybe x, Maybe y, Maybe z) {
    object.SetDegrees(Change3(object.GetDegrees(), x, y, z));
    return object;
}
SceneObject& KV_Utility::SetLocalEulerAngles(SceneObject& object, Maybe x, Maybe y, Maybe z) {
    object.SetLocalDegrees(Change3(object.GetLocalDegrees(), x, y, z));
    return object;
}
SceneObject& KV_Utility::SetWorldScale(SceneObject& object, Maybe x, Maybe y, Maybe z) {
    // Must be read before the local scale is reset, because axes that aren't given keep their
    // present world scale.
    Vector3 wanted = Change3(object.GetScale(), x, y, z);
    object.SetLocalScale(Vector3(1));
    // With a local scale of 1, GetScale() is what the parents contribute. A wanted 6 under parents
    // scaled by 2 gives a local 3. No parent may have a scale of 0 on any axis.
    object.SetLocalScale(wanted / object.GetScale());
    return object;
}

Vector2 KV_Utility::Change2(Vector2 from, Maybe x, Maybe y) { return {x.value_or(from.x), y.value_or(from.y)}; }
Vector3 KV_Utility::Change3(Vector3 from, Maybe x, Maybe y, Maybe z) { return {Change2(from, x, y), z.value_or(from.z)}; }
Vector4 KV_Utility::Change4(Vector4 from, Maybe x, Maybe y, Maybe z, Maybe w) { return {Change3(from, x, y, z), w.value_or(from.w)}; }
Color KV_Utility::Change(const Color& from, Maybe r, Maybe g, Maybe b, Maybe a) {
    return {r.value_or(from.r), g.value_or(from.g), b.value_or(from.b), a.value_or(from.a)};
}

void KV_Utility::CopyPositionAndRotationFrom(SceneObject& object, const SceneObject& source) {
    object.SetPosition(source.GetPosition());
    object.SetTurn(source.GetTurn());
}
// Copies the numbers relative to the parent, so objects under different parents can still end up
// in different places.
void KV_Utility::CopyLocalPositionAndRotationFrom(SceneObject& object, const SceneObject& source) {
    object.SetLocalPosition(source.GetLocalPosition());
    object.SetLocalTurn(source.GetLocalTurn());
}

void KV_Utility::ScaleAround(SceneObject& object, Vector3 pivot, Vector3 scale) {
    // Taken before the scale changes, and from x alone, so the position is right for scales that
    // change equally on all axes. The old x must not be 0.
    float ratio = scale.x / object.GetLocalScale().x;
    object.SetLocalScale(scale);
    // The pivot is in the parent's space, like the local position. Going from scale 1 to 2 around
    // 0 moves the object from 4 to 8.
    object.SetLocalPosition(pivot + (object.GetLocalPosition() - pivot) * ratio);
}

// Turns from x towards y for positive angles: (1, 0) turned by 90 degrees becomes (0, 1).
Vector2 KV_Utility::RotateRad(Vector2 vector, float angle) {
    Vector2 turned = CreateVector2AngleRad(angle);
    return {vector.x * turned.x - vector.y * turned.y, vector.x * turned.y + vector.y * turned.x};
}
Vector2 KV_Utility::RotateDeg(Vector2 vector, float degrees) { return RotateRad(vector, glm::radians(degrees)); }

Vector2 KV_Utility::CreateVector2AngleRad(float angle) { return {std::cos(angle), std::sin(angle)}; }
Vector2 KV_Utility::CreateVector2AngleDeg(float degrees) { return CreateVector2AngleRad(glm::radians(degrees)); }

// Looks at x and y only. The result lies between minus pi and pi.
float KV_Utility::GetAngleRad(Vector3 vector) { return std::atan2(vector.y, vector.x); }
float KV_Utility::GetAngleDeg(Vector3 vector) { return glm::degrees(GetAngleRad(vector)); }

// The tolerance is compared with the squared distance: 0.01 accepts points less than 0.1 apart.
// RoughlyEqual() compares the plain difference.
bool KV_Utility::V3Equal(Vector3 a, Vector3 b, float tolerance) { return glm::dot(a - b, a - b) < tolerance; }
bool KV_Utility::RoughlyEqual(float a, float b, float threshold) { return std::abs(a - b) < threshold; }

// Limits each axis on its own to plus or minus its bound in degrees. Bounds must not be negative,
// since std::clamp needs its lower limit first.
Quaternion KV_Utility::ClampRotation(const Quaternion& turn, Vector3 bounds) {
    // Divided by w, each part is the tangent of half an angle. A turn of 90 degrees around x gives
    // 1, which the loop reads back as 90; a bound of 45 makes it tan(22.5), about 0.414.
    Vector3 axes = Vector3(turn.x, turn.y, turn.z) / turn.w;
    for (int axis = 0; axis < 3; ++axis) {
        float angle = 2 * glm::degrees(std::atan(axes[axis]));
        axes[axis] = std::tan(glm::radians(std::clamp(angle, -bounds[axis], bounds[axis])) / 2);
    }
    // With w set to 1 the quaternion is no longer of unit length, so it has to be normalized.
    return glm::normalize(Quaternion(1, axes.x, axes.y, axes.z));
}

// Doesn't clamp: from 0..10 to 100..200, 5 gives 150 and 15 gives 250. from1 and to1 must differ.
float KV_Utility::Remap(float value, float from1, float to1, float from2, float to2) {
    return (value - from1) / (to1 - from1) * (to2 - from2) + from2;
}

float KV_Utility::SmootherStep(float t) { return t * t * t * (t * (6 * t - 15) + 10); }

// Solves the throw's parabola for its speed, with the angle in radians and gravity as a positive
// number. yOffset is how far the start lies above the target. Distance 10, gravity 10 and 45
// degrees on level ground give a speed of 10.
float KV_Utility::CalculateLaunchSpeed(float distance, float yOffset, float gravity, float angle) {
    // Must be positive: if the target is too high for this angle, no speed reaches it and the root
    // has no real value.
    float reach = 2 * distance * std::sin(angle) + 2 * yOffset * std::cos(angle);
    return std::sqrt(gravity) * distance * std::sqrt(1 / std::cos(angle)) / std::sqrt(reach);
}

Vector2 KV_Utility::CalculateViewportWorldSizeAtDistance(const Camera& camera, float distance, float aspectRatio) {
    // Half the field of view spans half the height: 90 degrees at distance 5 show a height of 10.
    float height = 2 * distance * std::tan(glm::radians(camera.fieldOfView) / 2);
    // An aspectRatio of 0 stands for the camera's own.
    return {(aspectRatio == 0 ? camera.GetAspect() : aspectRatio) * height, height};
}

Vector2 KV_Utility::WorldToCanvasPosition(const Canvas& canvas, const Camera& camera, Vector3 world) {
    return canvas.GetObject().ToLocal({Vector2(camera.ToScreen(world)), 0});
}

KV_Utility::ColliderBounds KV_Utility::CombineColliderBounds(std::span<Collider* const> colliders) {
    // Starts inside out, so the first collider replaces both corners. Without colliders this
    // reversed box is returned, with min above max.
    ColliderBounds all{Vector3(std::numeric_limits<float>::max()), Vector3(std::numeric_limits<float>::lowest())};
    for (Collider* collider : colliders) {
        const Shape& shape = collider->GetShape();
        Vector3 half(shape.ExtentAlong({1, 0, 0}), shape.ExtentAlong({0, 1, 0}), shape.ExtentAlong({0, 0, 1}));
        all = {glm::min(all.min, shape.centre - half), glm::max(all.max, shape.centre + half)};
    }
    return all;
}

// Gives the centres of the two round ends, for a capsule that stands upright; the object's turn
// isn't used.
KV_Utility::CapsuleEnds KV_Utility::GetCapsuleCastData(const CapsuleCollider& body, Vector3 origin) {
    Vector3 scale = body.GetObject().GetScale();
    float radius = body.radius * scale.x;
    // The radius is taken off because the ends are centres, not tips: height 2 and radius 0.5 put
    // them 0.5 above and below the middle.
    Vector3 middle = origin + scale * body.centre, half{0, scale.y * body.height / 2 - radius, 0};
    return {middle - half, middle + half, radius};
}

// Grows by the amount on every side, and shrinks if it is negative: a 10 by 10 square at (0, 0)
// with -2 becomes 6 by 6 at (2, 2).
Rect KV_Utility::Extend(const Rect& rect, float by) {
    return {rect.x - by, rect.y - by, rect.width + 2 * by, rect.height + 2 * by};
}

// A positive distance demands that the point lies that far inside, and a negative one also accepts
// points around the rectangle. Points exactly on the edge don't count.
bool KV_Utility::Contains(const Rect& rect, Vector2 point, float distance) {
    Rect inner = Extend(rect, -distance);
    return point.x > inner.x && point.y > inner.y && point.x < inner.x + inner.width && point.y < inner.y + inner.height;
}

// Here a positive distance allows points outside the rectangle, the opposite of Contains(). A
// negative one must not exceed half the width or height, or the limits given to std::clamp would
// cross.
Vector2 KV_Utility::Clamp2(const Rect& rect, Vector2 point, float distance) {
    Rect outer = Extend(rect, distance);
    return {std::clamp(point.x, outer.x, outer.x + outer.width), std::clamp(point.y, outer.y, outer.y + outer.height)};
}

Vector3 KV_Utility::Clamp3(const Rect& rect, Vector3 point, float distance) { return {Clamp2(rect, point, distance), point.z}; }

// Goes round from the corner with the lowest x and y, along x first, so neighbours in the array
// share an edge.
std::array<Vector2, 4> KV_Utility::GetCornerPoints(const Rect& rect) {
    float right = rect.x + rect.width, top = rect.y + rect.height;
    return {Vector2(rect.x, rect.y), Vector2(right, rect.y), Vector2(right, top), Vector2(rect.x, top)};
}

// Returns the index of the highest bit set: 8 gives 3, 10 gives 3 too, and an empty mask gives -1.
int KV_Utility::LayerMaskToInt(LayerMask mask) { return std::bit_width(mask.bits) - 1; }

bool KV_Utility::PlainPrefsGetBool(std::string_view key, bool otherwise) { return Preferences::Plain().GetBool(key, otherwise); }
void KV_Utility::PlainPrefsSetBool(std::string_view key, bool value) { Preferences::Plain().SetBool(key, value); }

void KV_Utility::AppendNonAlloc(std::string& text, int number) {
    // The longest int, -2147483648, has 11 characters, so to_chars() can't run out of room.
    char digits[12];
    text.append(digits, std::to_chars(digits, std::end(digits), number).ptr);
}

// Values below 1, negative ones included, don't go through KV_KiloFormat; twoCases then picks the
// pattern with two decimals instead of four.
std::string KV_Utility::FormatNumber(double value, bool twoCases) {
    return value < 1 ? NumberText(value, twoCases ? "0.##" : "0.####") : KV_KiloFormat::FormatNumber(value);
}
std::string KV_Utility::FormatNumberNoCase(double value) {
    return value < 1 ? NumberText(value, "0") : KV_KiloFormat::FormatNumberNoCase(value);
}
std::string KV_Utility::FormatNumberLessDecial(double value) {
    return value < 1 ? NumberText(value, "0.#") : KV_KiloFormat::FormatNumberLessDecial(value);
}

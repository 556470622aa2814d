// More functions of KV_Utility: random draws, the tree of objects, angles, rectangles and layers. Some only call the engine's
// function of another name.
#pragma once
#include "engine/object/World.h"
#include "engine/physics/LayerMask.h"
#include "game/core/library/KV_Utility.h"
#include <array>
#include <optional>
#include <tuple>

class Camera;
class Canvas;
class CapsuleCollider;
class Collider;
class Template;

namespace KV_Utility {

template <class T>
bool HasElements(const std::vector<T>& list) { return !list.empty(); }

// ---- random draws
/// Returns the type's default for an empty list. Unless the order is kept, which is slower, the last element takes the place of the
/// removed one.
template <class T>
T RemoveRandomElement(std::vector<T>& list, bool keepListOrder = true) {
    if (list.empty()) return T();
    auto at = list.begin() + (list.size() < 2 ? 0 : Random::Range(0, int(list.size())));
    if (!keepListOrder) {
        std::swap(*at, list.back());
        at = list.end() - 1;
    }
    T drawn = std::move(*at);
    list.erase(at);
    return drawn;
}
/// Draws "length" different numbers from minIndex to maxIndex. If there are too few, the rest are 0.
std::vector<int> RandomIndexArray(int length, int minIndex, int maxIndex);
Vector2 RandomOnUnitCircle();
int RandomSign();  // -1 or 1
bool RandomBool();
Vector2 RandomPosition(const Rect&, float extendDistance = 0);
Rect RandomSubRect(const Rect&, float width, float height);

// ---- objects
/// Copies the fields that T lists in FIELDS, without those of its base class, from "other" to "copy".
template <class T>
T& GetCopyOf(T& copy, const T& other) {
    auto from = [&](const char*, const auto&... theirs) {
        auto to = [&](const char*, auto&... own) { std::tie(own...) = std::tie(theirs...); };
        copy.T::ListFields(to);
    };
    const_cast<T&>(other).T::ListFields(from);
    return copy;
}
template <class T>
T& AddComponent(SceneObject& object, const T& like) { return GetCopyOf(object.Add<T>(), like); }
SceneObject& InstantiateTemplate(const Template&, Vector3 position, const Quaternion& turn, SceneObject* parent = nullptr);
inline void DestroySafe(SceneObject& object) { Destroy(object); }
void DestroyAllChildren(SceneObject&);
void DisableAllChildren(SceneObject&);
SceneObject* FindParentWithTag(const SceneObject&, std::string_view tag);
std::vector<SceneObject*> FindObjectsWithTag(const SceneObject& parent, std::string_view tag);  // at any depth below the parent
inline void AssignLayerToHierarchy(SceneObject& object, int layer) { object.SetLayer(layer, true); }
std::string GetNameWithoutCopy(const SceneObject&);
void StripCopyFromName(SceneObject&);
/// All components of that type on active objects of the active scene.
template <class T>
std::vector<T*> FindInterfaces() {
    std::vector<T*> found;
    for (auto& root : TheWorld().GetActiveScene().GetRoots())
        for (T* one : root->template GetAllInChildren<T>()) found.push_back(one);
    return found;
}
/// The component of type T on each item's object, if it has one.
template <class T>
std::vector<T*> GetItemsAsT(std::span<Component* const> items) {
    std::vector<T*> found;
    for (Component* item : items) if (T* one = item->Get<T>()) found.push_back(one);
    return found;
}

// Coordinates that are left out don't change: SetPosition(object, {}, 2) only sets the height.
using Maybe = std::optional<float>;
SceneObject& SetPosition(SceneObject&, Maybe x = {}, Maybe y = {}, Maybe z = {});
SceneObject& SetLocalPosition(SceneObject&, Maybe x = {}, Maybe y = {}, Maybe z = {});
SceneObject& SetLocalScale(SceneObject&, Maybe x = {}, Maybe y = {}, Maybe z = {});
SceneObject& SetEulerAngles(SceneObject&, Maybe x = {}, Maybe y = {}, Maybe z = {});
SceneObject& SetLocalEulerAngles(SceneObject&, Maybe x = {}, Maybe y = {}, Maybe z = {});
SceneObject& SetWorldScale(SceneObject&, Maybe x = {}, Maybe y = {}, Maybe z = {});
Vector2 Change2(Vector2, Maybe x = {}, Maybe y = {});
Vector3 Change3(Vector3, Maybe x = {}, Maybe y = {}, Maybe z = {});
Vector4 Change4(Vector4, Maybe x = {}, Maybe y = {}, Maybe z = {}, Maybe w = {});
Color Change(const Color&, Maybe r = {}, Maybe g = {}, Maybe b = {}, Maybe a = {});
inline Color ChangeAlpha(const Color& color, float a) { return Change(color, {}, {}, {}, a); }
void CopyPositionAndRotationFrom(SceneObject&, const SceneObject& source);
void CopyLocalPositionAndRotationFrom(SceneObject&, const SceneObject& source);
void ScaleAround(SceneObject&, Vector3 pivot, Vector3 scale);  // the pivot, in the parent's coordinates, stays in place

// ---- angles and curves
Vector2 RotateRad(Vector2, float angle);
Vector2 RotateDeg(Vector2, float degrees);
Vector2 CreateVector2AngleRad(float angle);
Vector2 CreateVector2AngleDeg(float degrees);
float GetAngleRad(Vector3);
float GetAngleDeg(Vector3);
bool V3Equal(Vector3 a, Vector3 b, float tolerance);  // the tolerance is a squared distance
bool RoughlyEqual(float a, float b, float threshold);
inline Vector2 ClampComponents(Vector2 vector, float min, float max) { return glm::clamp(vector, min, max); }
inline Vector3 ClampComponents(Vector3 vector, float min, float max) { return glm::clamp(vector, min, max); }
Quaternion ClampRotation(const Quaternion&, Vector3 bounds);  // limits each axis to plus or minus that many degrees
float Remap(float value, float from1, float to1, float from2, float to2);
float SmootherStep(float share);
inline Vector2 XZ(Vector3 place) { return {place.x, place.z}; }
inline Vector3 ToXZ(Vector2 place) { return {place.x, 0, place.y}; }
/// The speed with which to throw something so that it lands at that distance and height difference. The angle is in radians.
float CalculateLaunchSpeed(float distance, float yOffset, float gravity, float angle);
Vector2 CalculateViewportWorldSizeAtDistance(const Camera&, float distance, float aspectRatio = 0);
Vector2 WorldToCanvasPosition(const Canvas&, const Camera&, Vector3 world);  // in the canvas's own coordinates
/// The axis-aligned box around all colliders. The list mustn't be empty.
struct ColliderBounds {
    Vector3 min, max;
};
ColliderBounds CombineColliderBounds(std::span<Collider* const>);
/// The centres of the capsule's two end spheres if its object stood at the origin given.
struct CapsuleEnds {
    Vector3 point1, point2;
    float radius;
};
CapsuleEnds GetCapsuleCastData(const CapsuleCollider&, Vector3 origin);

// ---- rectangles
Rect Extend(const Rect&, float by);  // on every side
bool Contains(const Rect&, Vector2 point, float distance);  // inside, and at least that distance from the edge
Vector2 Clamp2(const Rect&, Vector2 point, float distance);  // at most that distance outside
Vector3 Clamp3(const Rect&, Vector3 point, float distance);  // z doesn't change
std::array<Vector2, 4> GetCornerPoints(const Rect&);  // from the lower left, counter-clockwise

// ---- layers, plain preferences and texts of numbers
inline bool ContainsLayer(LayerMask mask, int layer) { return mask.Has(layer); }
int LayerMaskToInt(LayerMask);  // the layer of a mask with a single one
bool PlainPrefsGetBool(std::string_view key, bool otherwise);
void PlainPrefsSetBool(std::string_view key, bool value);
void AppendNonAlloc(std::string& text, int number);
// Write numbers from 1 on as KV_KiloFormat does, and smaller or negative ones with plain decimals.
std::string FormatNumber(double value, bool twoCases);
std::string FormatNumberNoCase(double value);
std::string FormatNumberLessDecial(double value);

}

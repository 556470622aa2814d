// The library's toolbox: draws, the hierarchy, angles and rectangles. Some of it is the engine's own under another name.
#pragma once
#include "engine/object/World.h"
#include "engine/physics/LayerMask.h"
#include "engine/system/Log.h"
#include "engine/system/Random.h"
#include <array>
#include <optional>
#include <span>
#include <tuple>
#include <vector>

class Camera;
class Canvas;
class CapsuleCollider;
class Collider;
class Template;

namespace KV_Utility {

/// Logged as "[KV] ...". Each domain has its colour in KV_Preferences; a log of plain text has no use for it.
void Log(std::string_view message, const Color& color = {}, Severity severity = Severity::Information);

template <class T>
bool HasElements(const std::vector<T>& list) { return !list.empty(); }

// ---- draws
/// The type's default for an empty list.
template <class T>
T RandomElement(const std::vector<T>& list) { return list.empty() ? T() : Random::Pick(list); }
/// The last one takes its place unless the order is kept, which is slower.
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
/// Chooses by weight; -1 where there is nothing to choose.
int RandomIndex(std::span<const float> chances);
/// Different numbers from minIndex to maxIndex; 0 for each that there are too few for.
std::vector<int> RandomIndexArray(int length, int minIndex, int maxIndex);
Vector2 RandomOnUnitCircle();
int RandomSign();  // -1 or 1
bool RandomBool();
Vector2 RandomPosition(const Rect&, float extendDistance = 0);
Rect RandomSubRect(const Rect&, float width, float height);

// ---- objects
/// What data may set of the first one, without that of its base class.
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
std::vector<SceneObject*> FindObjectsWithTag(const SceneObject& parent, std::string_view tag);  // all below it
inline void AssignLayerToHierarchy(SceneObject& object, int layer) { object.SetLayer(layer, true); }
std::string GetNameWithoutCopy(const SceneObject&);
void StripCopyFromName(SceneObject&);
/// Searches the active scene, on objects that are active.
template <class T>
std::vector<T*> FindInterfaces() {
    std::vector<T*> found;
    for (auto& root : TheWorld().GetActiveScene().GetRoots())
        for (T* one : root->template GetAllInChildren<T>()) found.push_back(one);
    return found;
}
/// What lies beside each of them, where there is one.
template <class T>
std::vector<T*> GetItemsAsT(std::span<Component* const> items) {
    std::vector<T*> found;
    for (Component* item : items) if (T* one = item->Get<T>()) found.push_back(one);
    return found;
}

// What is left out stays as it is: SetPosition(object, {}, 2) only changes the height.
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
void ScaleAround(SceneObject&, Vector3 pivot, Vector3 scale);  // the pivot, a local place, stays where it is

// ---- angles and curves
Vector2 RotateRad(Vector2, float angle);
Vector2 RotateDeg(Vector2, float degrees);
Vector2 CreateVector2AngleRad(float angle);
Vector2 CreateVector2AngleDeg(float degrees);
float GetAngleRad(Vector3);
float GetAngleDeg(Vector3);
bool V3Equal(Vector3 a, Vector3 b, float tolerance);  // of the squared distance
bool RoughlyEqual(float a, float b, float threshold);
inline Vector2 ClampComponents(Vector2 vector, float min, float max) { return glm::clamp(vector, min, max); }
inline Vector3 ClampComponents(Vector3 vector, float min, float max) { return glm::clamp(vector, min, max); }
Quaternion ClampRotation(const Quaternion&, Vector3 bounds);  // each axis to so many degrees both ways
float Remap(float value, float from1, float to1, float from2, float to2);
float SmootherStep(float share);
inline Vector2 XZ(Vector3 place) { return {place.x, place.z}; }
inline Vector3 ToXZ(Vector2 place) { return {place.x, 0, place.y}; }
/// How fast to throw something, at an angle in radians, so that it lands there.
float CalculateLaunchSpeed(float distance, float yOffset, float gravity, float angle);
Vector2 CalculateViewportWorldSizeAtDistance(const Camera&, float distance, float aspectRatio = 0);
Vector2 WorldToCanvasPosition(const Canvas&, const Camera&, Vector3 world);  // as a local place there
/// The upright box around all of them; there must be one.
struct Box {
    Vector3 min, max;
};
Box CombineColliderBounds(std::span<Collider* const>);
/// The middles of its two ends, if its object stood there.
struct Capsule {
    Vector3 point1, point2;
    float radius;
};
Capsule GetCapsuleCastData(const CapsuleCollider&, Vector3 origin);

// ---- rectangles
Rect Extend(const Rect&, float by);  // on every side
bool Contains(const Rect&, Vector2 point, float distance);  // at least so far from the edge
Vector2 Clamp2(const Rect&, Vector2 point, float distance);  // at most so far outside
Vector3 Clamp3(const Rect&, Vector3 point, float distance);  // its z stays
std::array<Vector2, 4> GetCornerPoints(const Rect&);  // from the lower left, against the clock

// ---- layers, the plain preferences and texts
inline bool ContainsLayer(LayerMask mask, int layer) { return mask.Has(layer); }
int LayerMaskToInt(LayerMask);  // the layer of a mask that has one
bool PlainPrefsGetBool(std::string_view key, bool otherwise);
void PlainPrefsSetBool(std::string_view key, bool value);
void AppendNonAlloc(std::string& text, int number);
// As KV_KiloFormat writes them for players, but below 1, and below 0, the value itself.
std::string FormatNumber(double value, bool twoCases);
std::string FormatNumberNoCase(double value);
std::string FormatNumberLessDecial(double value);

}

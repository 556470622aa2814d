/*
 * Keeps the objects that screens publish through SetObject and answers where they are and whether
 * a tap reaches them, or lights, switches and lifts them. Calls for one index go through
 * GetObject, which clamps it into the list; calls for a range go through GetObjects, which cuts it
 * to the list. A stored Ref can turn null when its scene goes, so callers test for that.
 */
#include "game/tutorial/TutorialReference.h"
#include "engine/data/Registry.h"
#include "engine/object/Contains.h"
#include "engine/object/World.h"
#include "engine/system/Log.h"
#include "engine/time/Time.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Spotlight.h"
#include "engine/ui/pointer/Hand.h"
#include "engine/ui/pointer/Pointer.h"
#include "engine/view/camera/Camera.h"

REGISTER(TutorialReference);

void TutorialReference::SetObject(const Ref<SceneObject>& to) {
    std::erase_if(objects, [](auto& old) { return !old; });  // objects of a scene that is gone
    // Without a list the new object replaces the old one, and null withdraws it.
    if (isArray) AddOnce(objects, to);
    else object = to;
}

Ref<SceneObject> TutorialReference::GetObject(int index) const {
    if (!isArray) return object;
    // With three objects, index 7 gives the last and -1 the first. The empty test must come first,
    // as clamping between 0 and -1 is undefined.
    return objects.empty() ? nullptr : objects[std::clamp(index, 0, Length() - 1)];
}

Vector3 TutorialReference::GetPosition(int index) const {
    Ref<SceneObject> shown = GetObject(index);
    if (!shown) {
        Log::Error("Is not possible get {}{} position!", name, isArray && objects.empty() ? " array" : "");
        return {};
    }
    Vector3 position = shown->GetPosition();
    return Element::Of(*shown) || !Camera::GetMain() ? position : Camera::GetMain()->ToScreen(position);
}

bool TutorialReference::IsInReach(int index) const {
    Ref<SceneObject> shown = GetObject(index);
    if (!shown || !shown->IsActive()) return false;
    constexpr double validFor = 0.2;  // seconds: searching all screens is slow, and some callers ask in every frame
    double now = Time::Unscaled();
    // Asked at 10.0 and 10.15 seconds, the second call reuses the answer; at 10.25 it searches
    // again. Only one object is remembered, so alternating between two indices searches every
    // time.
    if (reached.object == shown && now >= reached.at && now - reached.at < validFor) return reached.isIt;
    bool isIt = Element::Of(*shown) ? Hand::FindPlace(*shown).has_value() : !Pointer::IsOverInterface(Vector2(GetPosition(index)));
    reached = {shown, now, isIt};
    return isIt;
}

std::vector<Ref<SceneObject>> TutorialReference::GetObjects(int from, int to) const {
    std::vector<Ref<SceneObject>> found;
    // Length() is 0 without a list, but the range is ignored then, so calls with (0, Length())
    // still reach the single object.
    if (!isArray) found = {object};
    else for (int i = std::max(from, 0); i < std::min(to, Length()); ++i) found.push_back(objects[i]);
    std::erase_if(found, [](auto& old) { return !old; });
    return found;
}

void TutorialReference::Highlight(int from, int to) {
    for (auto& lit : GetObjects(from, to)) lit->GetOrAdd<SpotlightHole>();
}

void TutorialReference::Unhighlight(int from, int to) {
    for (auto& lit : GetObjects(from, to))
        if (auto* hole = lit->Get<SpotlightHole>()) TheWorld().Destroy(*hole);
}

void TutorialReference::SetActive(bool isActive) {
    for (auto& changed : GetObjects(0, Length())) changed->SetActive(isActive);
}

void TutorialReference::OverrideCanvas(bool value, bool clickable, int index) {
    Ref<SceneObject> lifted = GetObject(index);
    if (!lifted) return;
    if (value) {
        auto& canvas = lifted->GetOrAdd<Canvas>();
        canvas.SetOrder(80);
        canvas.SetTouchable(clickable);
    } else if (auto* canvas = lifted->Get<Canvas>()) TheWorld().Destroy(*canvas);
}

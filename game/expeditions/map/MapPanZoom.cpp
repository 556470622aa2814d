/*
 * Turns touches and the wheel into a position and a scale of the map. The zoom lives in the shared
 * mapZoom, which must change together with the map's local scale. Dragging, zooming and Reset pass
 * the new position through Place, which reads that zoom, so the zoom has to be set first. While
 * the map is covered or slides to a target, fingers and wheel are ignored.
 */
#include "game/expeditions/map/MapPanZoom.h"
#include "engine/data/Registry.h"
#include "engine/input/Input.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Element.h"
#include "engine/ui/motion/ElementTween.h"
#include "game/expeditions/ExpeditionsBoard.h"
#include "game/facade/GameBoxHelper.h"
#include "game/ui/windows/LevelBreak.h"

REGISTER(MapPanZoom);

void MapPanZoom::OnFirstFrame() {
    if (setMapPosition) setMapPosition->Register(this, &MapPanZoom::SetMapPosition);
    Reset();
}

bool MapPanZoom::IsStopped() const { return IsCovered() || glide.IsRunning(); }
Vector2 MapPanZoom::FromMiddle(Vector2 pixel) const {
    auto& view = *Get<Element>();
    return (pixel - view.GetMiddle()) / view.GetPixelsPerUnit();
}
MapPanZoom::Room MapPanZoom::GetRoom() const { return {FromMiddle(room->GetMiddle()), room->GetSize()}; }

float MapPanZoom::ZoomOutMin() const {
    // With a room of 1000 by 800 and a home of 4000 by 4000, the shares are 0.25 and 0.2. The
    // smaller one, 0.2, fits both directions.
    Vector2 share = GetRoom().size / home;
    return std::max(0.05f, std::min(share.x, share.y));
}
float MapPanZoom::GetNearness() const {
    float farthest = ZoomOutMin();
    // With a smallest zoom of 0.2 and nearest at 2.8, a zoom of 0.38 gives (1.9 - 1) / 1.8 = 0.5.
    return std::clamp((TheExpeditions().mapZoom->GetValue() / farthest - 1) / (nearest - 1), 0.f, 1.f);
}

void MapPanZoom::Reset() {
    glide.Kill();
    shownIn = GetRoom();
    float zoom = ZoomOutMin();
    map->GetObject().SetLocalScale(Vector3(zoom));
    TheExpeditions().mapZoom->SetValue(zoom);
    Place(shownIn.middle - homeMiddle * zoom);
}

/// Moves the map, but no farther than to its rim. A map that is smaller than its room stays in the middle.
void MapPanZoom::Place(Vector2 to) {
    Room free = GetRoom();
    // Half of what sticks out of the room. A map 2000 units wide at this zoom, in a room of 1000,
    // may move 500 to either side.
    Vector2 hidden = glm::max(Vector2(0), (map->GetSize() * TheExpeditions().mapZoom->GetValue() - free.size) * 0.5f);
    map->SetAnchoredPosition(glm::clamp(to, free.middle - hidden, free.middle + hidden));
}

void MapPanZoom::ZoomTo(float zoom, Vector2 fixedPixel) {
    float before = TheExpeditions().mapZoom->GetValue(), now = std::clamp(zoom, ZoomOutMin(), ZoomOutMax());
    if (now == before) return;
    Vector2 fixed = FromMiddle(fixedPixel), at = map->GetAnchoredPosition();
    map->GetObject().SetLocalScale(Vector3(now));
    TheExpeditions().mapZoom->SetValue(now);
    // Keeps the map's point under the fixed pixel. With fixed 100, at 0 and a zoom from 0.2 to
    // 0.4, the map goes to -100: the point 500 of the map was at 100 and still is. At the rim,
    // Place may shift it.
    Place(fixed - (fixed - at) * (now / before));
}

void MapPanZoom::SetMapPosition(Vector3 to) {
    glide.Kill();
    glide = ElementTween::Slide(*map, Vector2(to), 1, Clock::Real);
    glide.SetEase(Ease::InQuad);
}

void MapPanZoom::OnFrame() {
    // Comes before the test for a stop, so a new size also ends a running slide.
    if (GetRoom() != shownIn) return Reset();  // the window's size has changed
    if (IsStopped()) return;
    if (Input::GetTouches().size() == 2) Pinch();
    else if (float turned = Input::GetWheel(); turned != 0 && room->Contains(Input::GetPointer()))
        ZoomTo(TheExpeditions().mapZoom->GetValue() * std::pow(1.1f, turned), Input::GetPointer());
}

void MapPanZoom::Pinch() {
    const Touch &one = Input::GetTouches()[0], &other = Input::GetTouches()[1];
    // Vibrates once for each gesture, since the flag stays set until all fingers are up.
    if (!std::exchange(wasZooming, true)) GameBoxHelper::StartVibration(vibrationFeedback);
    Vector2 middle = (one.position + other.position) * 0.5f, middleBefore = middle - (one.delta + other.delta) * 0.5f;
    float now = glm::distance(one.position, other.position), before = glm::distance(one.position - one.delta, other.position - other.delta);
    // First follows the fingers' middle, then zooms around the new middle, so two fingers can drag
    // and zoom at once.
    Place(map->GetAnchoredPosition() + FromMiddle(middle) - FromMiddle(middleBefore));
    // Fingers that were almost on one spot would give a huge or infinite factor.
    if (before > 1) ZoomTo(TheExpeditions().mapZoom->GetValue() * now / before, middle);
}

void MapPanZoom::OnPointerDown(const PointerEvent&) { if (!IsStopped()) GameBoxHelper::StartVibration(vibrationFeedback); }

void MapPanZoom::OnDrag(const PointerEvent& finger) {
    if (wasZooming || IsStopped()) return;
    wasMoved = true;
    Place(map->GetAnchoredPosition() + finger.delta / Get<Element>()->GetPixelsPerUnit());
}

/// Ends a movement once all fingers are up. Until then, a finger that is left over from zooming doesn't drag the map.
void MapPanZoom::OnAfterFrame() {
    if (!Input::GetTouches().empty()) return;
    if (ActionDid()) GameBoxHelper::StartVibration(vibrationFeedback);
    wasZooming = wasMoved = false;
}

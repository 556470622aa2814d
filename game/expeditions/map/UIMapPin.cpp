/*
 * Draws one expedition on the map and opens it when tapped. Setup() registers the tap and the zoom
 * once, and UpdateExpedition() then moves the pin from one expedition to the next. The events
 * heard in Listen() lead to UpdateVisual(), which reads the state afresh. GetStuck() reads back
 * the scale that UpdateScale() has set, so that must be current first.
 */
#include "game/expeditions/map/UIMapPin.h"
#include "engine/data/Registry.h"
#include "engine/object/SceneObject.h"
#include "engine/shared/Hear.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "game/expeditions/ExpeditionsBoard.h"
#include "game/expeditions/map/MapPanZoom.h"
#include "game/expeditions/run/Expedition.h"
#include "game/facade/GameBoxHelper.h"

REGISTER(UIMapPin);

void UIMapPin::Setup(const Saved<Expedition>& to, Vector2 position, const Ref<MapPanZoom>& map) {
    panZoom = map;
    button->onClick.Register(this, &UIMapPin::OnClick);
    TheExpeditions().mapZoom->onChange.Register(this, &UIMapPin::UpdateScale);
    UpdateScale();
    UpdateExpedition(to, position);
}

void UIMapPin::UpdateExpedition(const Saved<Expedition>& to, Vector2 position) {
    // Null on the first call, from Setup(). Later the old expedition must be let go before the
    // field changes, since Listen() works on whichever one it holds.
    if (expedition) Listen(false);
    expedition = to;
    Listen(true);
    UpdatePlaceName(to->Place);
    Get<Element>()->SetAnchoredPosition(place = position);
    UpdateVisual();
}

void UIMapPin::Listen(bool isOn) {
    Hear(expedition->onCompleteExpedition, isOn, this, &UIMapPin::UpdateVisual);
    Hear(expedition->onStartExpedition, isOn, this, &UIMapPin::UpdateVisual);
    Hear(expedition->onStopExpedition, isOn, this, &UIMapPin::UpdateVisual);
}

void UIMapPin::UpdatePlaceName(ExpeditionPlace place) { stateText->SetText(GameBoxHelper::GetName(place)); }
// With the default sizes, nearness 0 gives 1.8, 0.5 gives 1.4 and 1 gives 1.
void UIMapPin::UpdateScale() { GetObject().SetLocalScale(Vector3(std::lerp(maxSizePin, minSizePin, panZoom->GetNearness()))); }

StuckPin UIMapPin::GetStuck() const {
    constexpr float rim = 70;  // the torn rim of the paper, which names don't reach into
    // Lengths on the map are divided by the scale to get the pin's own units: a parent 1000 wide
    // leaves 500 - 70 = 430, which is 344 at scale 1.25.
    float scale = GetObject().GetLocalScale().x, paper = Get<Element>()->GetParent()->GetSize().x / 2 - rim;
    return {.point = place / scale, .nameWidth = stateText->GetElement().GetSize().x, .paper = paper / scale};
}

/// Only the needle leans: the sign in the pin's head stays upright.
void UIMapPin::Stick(const StuckPin& how) {
    needle->SetLocalDegrees({0, 0, -how.lean});
    pin->GetObject().SetLocalDegrees({0, 0, how.lean});
    nameplate->Get<Element>()->SetAnchoredPosition(how.name);
}

void UIMapPin::UpdateVisual() {
    ExpeditionState state = expedition->State();
    bool isAvailable = state == ExpeditionState::Available, isOut = state == ExpeditionState::InProgress;
    pin->SetSurface(isAvailable ? availablePin : isOut ? inProgressPin : completedPin);
    sign->SetIcon(isAvailable ? fmt::format("Danger{}", EnumName(expedition->Rank)) : isOut ? inProgressSign : completedSign);
}

void UIMapPin::OnClick() {
    // Set before the event, so that whoever hears it can already read the position.
    TheExpeditions().expeditionTargetPosition->SetValue(pin->GetObject().GetPosition());
    TheExpeditions().openUIExpedition->Raise(expedition);
}

// The pin of an expedition on the map. Its head shows the danger, or that the team is away or back. Relative to the map it is
// larger when zoomed out, so that it can still be tapped.
#pragma once
#include "engine/ui/look/Words.h"
#include "game/expeditions/ExpeditionShared.h"
#include "game/expeditions/map/PinSpread.h"
#include "game/expeditions/types.h"

class Button;
class Element;
class Label;
class MapPanZoom;
class Picture;

class UIMapPin : public Component {
public:
    float maxSizePin = 1.8f, minSizePin = 1;  // when zoomed out; when zoomed in
    Needed<Label> stateText;                  // the city's name
    Needed<Element> pin;
    Needed<SceneObject> needle, nameplate;    // the part that leans; the parent of the name
    Needed<Picture> sign;
    SurfaceWord availablePin, inProgressPin, completedPin;  // surfaces
    IconWord inProgressSign, completedSign;                 // an available expedition shows its danger
    Needed<Button> button;

    void Setup(const Saved<Expedition>&, Vector2 position, const Ref<MapPanZoom>&);
    /// Uses the pin for another expedition.
    void UpdateExpedition(const Saved<Expedition>&, Vector2 position);
    void UpdatePlaceName(ExpeditionPlace);
    void UpdateScale();
    /// GetStuck() describes the pin for PinSpread. Stick() applies what that has found: the pin's lean and its name's place.
    StuckPin GetStuck() const;
    void Stick(const StuckPin&);
    void UpdateVisual();
    void OnClick();

    FIELDS(UIMapPin, Component, maxSizePin, minSizePin, stateText, pin, needle, nameplate, sign, availablePin, inProgressPin, completedPin,
           inProgressSign, completedSign, button)

private:
    void Listen(bool isOn);

    Saved<Expedition> expedition;
    Vector2 place{0};  // on the map
    Ref<MapPanZoom> panZoom;
};

// A pin in the paper map, at the place of an expedition: its head shows the danger, or that they are away or back. From afar it is
// larger, as the map sees it, so that a finger gets at it.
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
    float maxSizePin = 1.8f, minSizePin = 1;  // from afar, from near
    Needed<Label> stateText;                  // the place's name
    Needed<Element> pin;
    Needed<SceneObject> needle, nameplate;    // what leans; what holds the name
    Needed<Picture> sign;
    SurfaceWord availablePin, inProgressPin, completedPin;  // surfaces
    IconWord inProgressSign, completedSign;                 // an available one shows its danger
    Needed<Button> button;

    void Setup(const Saved<Expedition>&, Vector2 position, const Ref<MapPanZoom>&);
    /// The same pin for another journey.
    void UpdateExpedition(const Saved<Expedition>&, Vector2 position);
    void UpdatePlaceName(ExpeditionPlace);
    void UpdateScale();
    /// It leans away from its neighbours, and its name stands where nothing else is.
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

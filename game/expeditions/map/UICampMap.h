// The section with the expeditions' map: each of the five expeditions has a pin on the map and an entry in the list beside it.
// These are made once: the expedition that replaces a claimed one takes over its pin and its entry.
#pragma once
#include "engine/data/Template.h"
#include "game/core/library/KV_Dictionary.h"
#include "game/expeditions/ExpeditionShared.h"
#include "game/expeditions/types.h"
#include "game/ui/tabs/Tab.h"

class Element;
class MapPanZoom;
class TutorialReference;
class UIMapPin;
class UIMapTab;

class UICampMap : public Tab {
public:
    Usual<TutorialReference> firstPinReference{"FirstMapPin"}, pinsReference{"MapPins"}, tabsReference{"MapEntries"};
    Needed<Template> templatePin, templateTab;
    Needed<SceneObject> mapContent;  // shown while the screen is open
    Needed<MapPanZoom> panZoom;
    Needed<Element> pinsParent, tabContent;
    Needed<SceneObject> campSign;    // scaled like the pins
    Needed<Element> cityNames;       // names printed on the map, visible when zoomed in; hidden for cities with a pin

    FIELDS(UICampMap, Tab, firstPinReference, pinsReference, tabsReference, templatePin, templateTab, mapContent, panZoom, pinsParent,
           tabContent, campSign, cityNames)

protected:
    void TabAwake() override;
    void OnTabStart() override;
    void OnOpen() override;
    void OnClose() override;
    void OnTabDestroy() override;

private:
    void Add(const Saved<Expedition>&);
    void ArrangePins();
    void OnChangeSkill(ExpeditionPlace old, const Saved<Expedition>&);

    KV_Dictionary<ExpeditionPlace, Ref<UIMapPin>> pins;  // by the city that they lead to now
    KV_Dictionary<ExpeditionPlace, Ref<UIMapTab>> tabs;
};

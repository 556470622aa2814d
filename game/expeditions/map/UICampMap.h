// The screen of the expeditions' map: a pin on the paper and an entry in the list for each of the five. They are made once; whoever is
// claimed gives its pin and its entry to the one that comes in its place.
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
    Needed<SceneObject> campSign;    // as large as the pins
    Needed<Element> cityNames;       // printed on the paper, read from near; a pin has a name of its own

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

    KV_Dictionary<ExpeditionPlace, Ref<UIMapPin>> pins;  // by where they lead now
    KV_Dictionary<ExpeditionPlace, Ref<UIMapTab>> tabs;
};

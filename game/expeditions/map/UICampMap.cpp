/*
 * Builds a pin and a tab for each active expedition and keeps both under the expedition's place.
 * When an expedition is replaced, its pin and tab are reused under the new place. Each change of
 * the zoom or of an expedition arranges all pins anew, because one pin's lean and name depend on
 * its neighbours.
 */
#include "game/expeditions/map/UICampMap.h"
#include "engine/data/Registry.h"
#include "engine/input/Input.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Element.h"
#include "game/expeditions/ExpeditionsBoard.h"
#include "game/expeditions/data/ExpeditionMapPositions.h"
#include "game/expeditions/map/MapPanZoom.h"
#include "game/expeditions/map/UIMapPin.h"
#include "game/expeditions/map/UIMapTab.h"
#include "game/expeditions/run/ExpeditionManager.h"
#include "game/tutorial/TutorialReference.h"
#include "game/ui/alerts/KV_AlertManager.h"
#include "game/ui/tabs/TabData.h"

REGISTER(UICampMap);

void UICampMap::TabAwake() {
    // Clears the references before OnTabStart fills them through Add.
    for (auto& reference : {firstPinReference, pinsReference, tabsReference}) if (reference) reference->ResetReferences();
}

void UICampMap::OnTabStart() {
    for (auto& expedition : ExpeditionManager::Instance()->ActiveExpeditions()) if (expedition) Add(expedition);
    ExpeditionManager::Instance()->onChangeSkill.Register(this, &UICampMap::OnChangeSkill);
    TheExpeditions().mapZoom->onChange.Register(this, &UICampMap::ArrangePins);  // after the pins, which then have their size
    ArrangePins();
}

void UICampMap::Add(const Saved<Expedition>& expedition) {
    auto pin = templatePin->Instantiate(&pinsParent->GetObject()).Get<UIMapPin>();
    pin->Setup(expedition, TheExpeditions().mapPositions->GetPosition(expedition->Place), panZoom);
    // Has to be asked before the pin is entered below, while the list is still empty for the first
    // one.
    if (firstPinReference && pins.entries.empty()) firstPinReference->SetObject(&pin->GetObject());
    if (pinsReference) pinsReference->SetObject(&pin->GetObject());
    pins[expedition->Place] = pin;

    auto tab = templateTab->Instantiate(&tabContent->GetObject()).Get<UIMapTab>();
    tab->Setup(expedition);
    if (tabsReference) tabsReference->SetObject(&tab->GetObject());
    tabs[expedition->Place] = tab;
    tabContent->SetColumns(int(tabs.entries.size()));  // makes all entries equally wide
}

void UICampMap::OnChangeSkill(ExpeditionPlace old, const Saved<Expedition>& now) {
    auto pin = pins.Get(old);
    auto tab = tabs.Get(old);
    // Removed before the new entries are made: if the new expedition leads to the same place,
    // removing later would delete them.
    pins.Remove(old);
    tabs.Remove(old);
    pin->UpdateExpedition(now, TheExpeditions().mapPositions->GetPosition(now->Place));
    tab->UpdateExpedition(now);
    pins[now->Place] = pin;
    tabs[now->Place] = tab;
    ArrangePins();
}

void UICampMap::ArrangePins() {
    std::vector<StuckPin> stuck;
    // The pins go in by the order of the entries and the sign comes last, so the same index leads
    // each result back to its pin.
    for (auto& [place, pin] : pins.entries) stuck.push_back(pin->GetStuck());
    if (!stuck.empty()) {
        Vector3 scale = pins.entries.front().second->GetObject().GetLocalScale();
        campSign->SetLocalScale(scale);
        // PinSpread counts in units of a pin, so the position is divided by the scale: 500 at a
        // scale of 2.5 becomes 200. The first pin's scale stands for all.
        stuck.push_back({.point = Element::Of(*campSign)->GetAnchoredPosition() / scale.x, .isSign = true});
    }
    PinSpread::Arrange(stuck);
    for (std::size_t i = 0; i < pins.entries.size(); ++i) pins.entries[i].second->Stick(stuck[i]);
    // Invisible up to a nearness of 0.45 and fully visible from 0.7; at 0.5 the alpha is 0.2.
    cityNames->SetAlpha(std::clamp(panZoom->GetNearness() * 4 - 1.8f, 0.f, 1.f));
    // A city with a pin hides its name on the map. The match is by text, so these objects must be
    // named exactly like the values of ExpeditionPlace.
    for (auto& name : cityNames->GetObject().GetChildren())
        name->SetActive(std::ranges::none_of(pins.entries, [&](auto& entry) { return EnumName(entry.first) == name->name; }));
}

void UICampMap::OnOpen() {
    mapContent->SetActive(true);
    panZoom->Reset();
    KV_AlertManager::RemoveAlert(tabData->Alert);  // the alert that the map was unlocked; those of expeditions stay
    // Needed for zooming with two fingers, and on only while the map is open.
    Input::SetMultiTouch(true);
}

void UICampMap::OnClose() {
    mapContent->SetActive(false);
    Input::SetMultiTouch(false);
}

// The input setting would outlive a tab that is destroyed while open. A closed tab leaves it
// alone, as OnClose has already turned it off.
void UICampMap::OnTabDestroy() { if (IsOpen()) Input::SetMultiTouch(false); }

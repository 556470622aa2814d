// The bar over a building of the camp: its name and level, what can be gathered, the time left of a construction or upgrade, what
// unlocks the building, or that it can be upgraded. It consists of two canvases, which keep their places over the building while the
// camera pans and zooms. Times and amounts are refreshed four times a second, all else by the building's events.
#pragma once
#include "engine/services/Haptics.h"
#include "engine/time/DateTime.h"
#include "engine/time/Interval.h"
#include "engine/time/Tween.h"
#include "game/camp/CampShared.h"
#include "game/camp/types.h"

class BuildingData;
class Button;
class CampResourceDrop;
class Canvas;
class Element;
class Label;
class PanZoom;
class Picture;
class ProductionBallon;

class UIBuildingInfo : public Component {
public:
    Usual<CampResourceDrop> campDrops;
    HapticType vibrationGather = HapticType::MediumImpact;
    Needed<Canvas> bar, feet;   // over the roof; before the door
    Needed<SceneObject> alertUpgrade;
    Needed<ProductionBallon> production;
    Ref<SceneObject> available, alertFull, locked, construction, upgrading, upgraded;  // parts of the bar
    Needed<Label> nameText, levelText, textLocked, constructionTime, upgradingTime, producedText, priceText;
    Needed<Picture> constructionFill, upgradingFill;
    Ref<Button> nobody;  // shown while the building lacks a worker; a tap opens the choice of workers
    Needed<Button> gatherButton;
    std::vector<Ref<Button>> structureButtons;  // do the same as a tap on the building
    std::vector<Ref<Element>> signs;            // these, too, but they also let a finger drag the camera
    Ref<SceneObject> highlight;  // what a tutorial points at

    void Setup(const Ref<BuildingData>&, const Ref<SceneObject>& building, Vector3 offset, float scale);
    void SetPanZoom(const Ref<PanZoom>& to) { panZoom = to; }
    void Show() { GetObject().SetActive(true); }
    void Hide() { GetObject().SetActive(false); }
    bool HasSignAt(Vector2 pixel) const;
    const Ref<BuildingData>& GetData() const { return data; }

    void GatherResources();
    void OpenBuildStructure();

    FIELDS(UIBuildingInfo, Component, campDrops, vibrationGather, bar, feet, alertUpgrade, production, available, alertFull, locked,
           construction, upgrading, upgraded, nameText, levelText, textLocked, constructionTime, upgradingTime, producedText, priceText,
           constructionFill, upgradingFill, nobody, gatherButton, structureButtons, signs, highlight)
    OPERATIONS(UIBuildingInfo, GatherResources, OpenBuildStructure)

protected:
    void OnFrame() override;

private:
    void Listen();
    void UpdateVisual();
    void StateUpdate();
    void UpdateBarPosition();
    static void ShowWait(Label& time, Picture& fill, TimeSpan remaining, float seconds);

    Ref<BuildingData> data;
    Ref<SceneObject> building;
    Vector3 offset{0};
    Ref<PanZoom> panZoom;
    Interval contTime{0.25f};
    Tween delayToCall;
};

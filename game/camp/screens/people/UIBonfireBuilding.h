// A building in the bonfire's overview: its state, its worker, and a button that does the same as a tap on the building.
#pragma once
#include "engine/text/Texts.h"
#include "engine/time/Interval.h"
#include "game/camp/types.h"

class BuildingData;
class Button;
class Element;
class Label;
class Picture;

class UIBonfireBuilding : public Component {
public:
    Needed<Picture> buildingImage;
    Needed<Label> nameText, statusText;
    Needed<Element> workerPanel;  // coloured by the worker's rarity
    Needed<Picture> workerImage;
    Needed<Button> buttonManageBuilding;
    Needed<Picture> actionImage;  // on the button: what there is to do
    TextWith<1> levelLocalized = "ui.Level"_text, freeLocalized = "camp.FreePlace"_text, structureLocalized = "camp.AllYield"_text;
    LocalizedString doneLocalized = "camp.UpgradeDone"_text, nobodyLocalized = "camp.NobodyHere"_text, noBonusesLocalized = "camp.NoBonusHere"_text;

    void Setup(const Ref<BuildingData>&);

    FIELDS(UIBonfireBuilding, Component, buildingImage, nameText, statusText, workerPanel, workerImage, buttonManageBuilding, actionImage, levelLocalized,
           freeLocalized, doneLocalized, nobodyLocalized, noBonusesLocalized, structureLocalized)

protected:
    void OnCreate() override;
    void OnEnable() override;
    void OnFrame() override;

private:
    struct Action {
        const char *icon, *colour;
    };
    Action GetAction() const;
    std::string GetStatus() const;
    std::string GetWorkStatus() const;
    void UpdateVisual();
    void ShowWorker();
    void OnClickManageBuilding();

    Ref<BuildingData> building;
    Interval cont{0.5f};
};

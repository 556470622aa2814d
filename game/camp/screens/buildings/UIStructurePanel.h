// Base of the panels that a tap on a building of the camp opens; the building's state decides which one. They pause the battle, close
// with the camp's tab, and refresh their numbers while they are open.
#pragma once
#include "engine/text/Texts.h"
#include "engine/time/Interval.h"
#include "game/camp/CampShared.h"
#include "game/ui/windows/UIWindow.h"

class BuildingStage;
class Label;
class ResourceSource;
class TabData;

class UIStructurePanel : public UIWindow {
public:
    UIStructurePanel() { pauseGame = true; }
    Needed<Label> nameText;
    Ref<Label> descriptionText, benefitText;  // not in the panels about a construction or upgrade in progress
    Ref<ResourceSource> source;  // names the building that produces what the price asks for
    TextWith<1> levelLocalized = "ui.Level"_text;
    TextWith<2> everyLocalized = "camp.Every"_text;

    void Show(const Ref<BuildingData>&);

    FIELDS(UIStructurePanel, UIWindow, nameText, descriptionText, benefitText, source, levelLocalized, everyLocalized)

protected:
    void OnFirstFrame() override;
    void OnFrame() override;
    void OnOpen() override;
    void OnClose() override;

    virtual bool IsFor(const BuildingData&) const { return true; }
    virtual void Fill() = 0;  // called twice a second, and when something happens to the building
    void ShowWhatFor();
    std::string GetNameAndLevel() const;
    std::string GetYield(int level) const;  // "27 every 10m"
    std::string GetNextYield() const;       // what the next level improves: the amount or the time

    Ref<BuildingData> data;

private:
    std::string GetTickAmount(int level) const;
    std::string GetTickTime(int level) const;
    BuildingStage* GetStage() const;
    void GoTo(const Ref<BuildingData>&);
    void Listen(bool isOn);
    Interval contUpdate{0.5f};
};

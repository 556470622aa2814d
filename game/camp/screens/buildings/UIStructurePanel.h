// What the panels have in common that a tap on a building opens: which one opens follows from the building's state. They hold
// the battle, close with the camp, and keep their figures true while they are open.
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
    Ref<Label> descriptionText, benefitText;  // where it doesn't only wait
    Ref<ResourceSource> source;  // of what its price asks for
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
    virtual void Fill() = 0;  // twice a second, and when something happens to it
    void ShowWhatFor();
    std::string GetNameAndLevel() const;
    std::string GetYield(int level) const;  // "27 every 10m"
    std::string GetNextYield() const;       // what of it gets better

    Ref<BuildingData> data;

private:
    std::string GetTickAmount(int level) const;
    std::string GetTickTime(int level) const;
    BuildingStage* GetStage() const;
    void GoTo(const Ref<BuildingData>&);
    void Listen(bool isOn);
    Interval contUpdate{0.5f};
};

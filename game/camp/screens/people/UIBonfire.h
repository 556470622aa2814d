// The overview of the camp, which the bonfire opens: the state and worker of each building, and on a second page all allies who could
// work. content/expeditions/ adds who is on an expedition.
#pragma once
#include "engine/data/Template.h"
#include "game/camp/screens/UICampWindow.h"

class Button;
class ScrollView;
class Toggle;
class UIBonfireBuilding;
class UIBonfireMember;

class UIBonfire : public UICampWindow {
public:
    Needed<ScrollView> scrollRect;
    Needed<Button> overviewButton, populationButton;
    Needed<Toggle> overviewTab, populationTab;  // the same buttons: they show which page is open
    Needed<SceneObject> overviewPanel, populationPanel;
    Needed<Template> templateBuilding, templateMember;  // a UIBonfireBuilding, a UIBonfireMember
    Usual<SharedVoidEvent> openBonfire;

    void OpenOverview() { SetPage(true); }
    void OpenPopulation() { UpdateWorkers(); SetPage(false); }

    FIELDS(UIBonfire, UICampWindow, scrollRect, overviewButton, populationButton, overviewTab, populationTab, overviewPanel, populationPanel,
           templateBuilding, templateMember, openBonfire)

protected:
    void OnFirstFrame() override;
    void OnOpen() override;

private:
    void SetPage(bool isOverview);
    void ShowBuildings();
    void UpdateWorkers();

    std::vector<Ref<UIBonfireBuilding>> buildings;
    std::vector<Ref<UIBonfireMember>> members;
};

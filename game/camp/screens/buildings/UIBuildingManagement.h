// The window in which the player chooses who works in a building: a list of all allies that the player ever had, the chosen one, and
// what that one adds to the building. Nothing changes before it is confirmed.
#pragma once
#include "engine/data/Template.h"
#include "engine/text/Texts.h"
#include "game/camp/CampShared.h"
#include "game/ui/windows/UIWindow.h"

class Element;
class KV_SkeletalButton;
class Label;
class Picture;
class ScrollView;
class TabData;
class UIPopupWorker;
class UIWorker;
class Worker;

class UIBuildingManagement : public UIWindow {
public:
    UIBuildingManagement() { pauseGame = true; }
    HapticType vibrationSelect = HapticType::Selection;
    Needed<Label> titleText;
    Needed<ScrollView> scrollRect;
    Needed<UIPopupWorker> uIPopupWorker;
    Needed<KV_SkeletalButton> removeButton, confirmButton, switchButton;
    Needed<Picture> workerIcon;
    Needed<Element> workerPanel;  // coloured by the worker's rarity
    Needed<Label> workerName, allyBonusText, noAllyBonusText, nobodyText;
    Needed<SceneObject> nobodyIcon;
    Needed<Template> templateWorker;  // a UIWorker
    Needed<SceneObject> cards;
    TextWith<1> buildingManagementLocalized;  // {0}: the building
    LocalizedString chooseLocalized = "camp.ChooseWorker"_text, recruitLocalized = "camp.RecruitFirst"_text;
    Usual<SharedVoidEvent> onSelectWorker;

    void Show(const Ref<BuildingData>&);
    void Switch();   // the tapped worker replaces the chosen one
    void Remove();
    void Confirm();
    bool HasWorker() const { return bool(equipped); }
    const std::vector<Ref<UIWorker>>& Cards() const { return uiWorkers; }

    FIELDS(UIBuildingManagement, UIWindow, vibrationSelect, titleText, scrollRect, uIPopupWorker, removeButton, confirmButton, switchButton,
           workerIcon, workerPanel, workerName, allyBonusText, noAllyBonusText, nobodyText, nobodyIcon, templateWorker, cards,
           buildingManagementLocalized, chooseLocalized, recruitLocalized, onSelectWorker)

protected:
    void OnFirstFrame() override;
    void OnOpen() override;
    void OnClose() override;

private:
    void ConfigureWorkers();
    void SelectWorker(UIWorker&);
    void UpdateCurrentWorker();
    void UpdateButtonStatus();

    std::vector<Ref<UIWorker>> uiWorkers;
    Ref<BuildingData> data;
    Ref<Worker> selected, equipped;  // tapped last; will work here once it is confirmed
};

// The popup with all cities that expeditions can lead to. Each that was visited has one gift for the player.
#pragma once
#include "engine/data/Template.h"
#include "game/ui/windows/UIGenericWindow.h"
#include <vector>

class ScrollView;
class UIDiariesLocation;

class UIPopupLocationsList : public UIGenericWindow {
public:
    Needed<Template> templateLocation;  // a UIDiariesLocation
    Needed<SceneObject> locations;      // the parent of the places
    Needed<ScrollView> scrollRect;

    FIELDS(UIPopupLocationsList, UIGenericWindow, templateLocation, locations, scrollRect)

protected:
    void OnStart() override;
    void OnOpen() override;
    void OnDisable() override { if (IsOpen()) Close(); }  // when the diaries are closed

private:
    void Sort();
    std::vector<Ref<UIDiariesLocation>> places;  // by the number of their ExpeditionPlace
};

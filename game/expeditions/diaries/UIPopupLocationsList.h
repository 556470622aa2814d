// All places that expeditions lead to. Whoever was there once may open its gift.
#pragma once
#include "engine/data/Template.h"
#include "game/ui/windows/UIGenericWindow.h"
#include <vector>

class ScrollView;
class UIDiariesLocation;

class UIPopupLocationsList : public UIGenericWindow {
public:
    Needed<Template> templateLocation;  // a UIDiariesLocation
    Needed<SceneObject> locations;      // holds them
    Needed<ScrollView> scrollRect;

    FIELDS(UIPopupLocationsList, UIGenericWindow, templateLocation, locations, scrollRect)

protected:
    void OnStart() override;
    void OnOpen() override;
    void OnDisable() override { if (IsOpen()) Close(); }  // the book was closed below it

private:
    void Sort();
    std::vector<Ref<UIDiariesLocation>> places;  // by their numbers
};

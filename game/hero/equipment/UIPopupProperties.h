// Explains what is special about a weapon, with its figures.
#pragma once
#include "game/hero/weapons/WeaponProperties.h"
#include "game/ui/windows/UIWindow.h"

class Label;
class Picture;

class UIPopupProperties : public UIWindow {
public:
    Needed<Label> title, description, stats;
    Needed<Picture> icon;
    Ref<SceneObject> statsContent;  // only there when there are figures

    void Show(const WeaponProperty&);
    void Hide() { if (IsOpen()) Close(); }

    FIELDS(UIPopupProperties, UIWindow, title, description, stats, icon, statsContent)
};

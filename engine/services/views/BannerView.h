// Draws the mediation's banner, a small poster, while it is shown.
#pragma once
#include "engine/object/Component.h"
#include "engine/text/Texts.h"

class Element;
class Label;
class Picture;

class BannerView : public Component {
public:
    Needed<SceneObject> panel;  // off while no banner is visible
    Needed<Element> ground;
    Needed<Picture> icon;
    Needed<Label> title, text;

    FIELDS(BannerView, Component, panel, ground, icon, title, text)

protected:
    void OnFrame() override;

private:
    LocalizedString shownTitle;
};

// Goes on without a cut from one scene before the battle to the next: the first one stays, and takes the place of those that
// come after it. Nobody waits here for anything but work.
#pragma once
#include "engine/object/Component.h"

class Element;

class TitlePicture : public Component {
public:
    bool isLast = false;  // it ends with this scene
    Needed<Element> name; // the game's
    FIELDS(TitlePicture, Component, isLast, name)

protected:
    void OnCreate() override;
    void OnFrame() override;
};

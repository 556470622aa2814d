// The title picture of the scenes before the battle. It continues from one scene to the next without a cut: the first one is
// kept, and replaces those of later scenes. While it is shown the game only waits for loading, and hurries its frames.
#pragma once
#include "engine/object/Component.h"

class Element;

class TitlePicture : public Component {
public:
    bool isLast = false;  // the picture is destroyed with this scene
    Needed<Element> name; // of the game
    FIELDS(TitlePicture, Component, isLast, name)

protected:
    void OnCreate() override;
    void OnFrame() override;
};

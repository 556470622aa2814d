// The badge of whoever has a subscription, in its colour.
#pragma once
#include "engine/object/Component.h"

class Picture;

class UIVIPCrow : public Component {
public:
    Needed<Picture> image;
    std::string crowSilver, crowGold, crowDiamond;

    FIELDS(UIVIPCrow, Component, image, crowSilver, crowGold, crowDiamond)

protected:
    void OnFirstFrame() override;

private:
    void Refresh();
};

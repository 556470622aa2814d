// The badge of whoever has a subscription, in its colour.
#pragma once
#include "engine/object/Component.h"

class Picture;
class VIPReward;

class UIVIPCrow : public Component {
public:
    Ref<VIPReward> vIPReward;  // shown from its tier on; none: from the first
    Needed<Picture> image;
    std::string crowSilver, crowGold, crowDiamond;

    FIELDS(UIVIPCrow, Component, vIPReward, image, crowSilver, crowGold, crowDiamond)

protected:
    void OnFirstFrame() override;

private:
    void Refresh();
};

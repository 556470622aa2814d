// A badge for players with a subscription, in the colour of its tier.
#pragma once
#include "engine/object/Component.h"

class Picture;
class VIPReward;

class UIVIPCrow : public Component {
public:
    Ref<VIPReward> vIPReward;  // the badge shows from this reward's tier on; without one, from the first tier on
    Needed<Picture> image;
    std::string crowSilver, crowGold, crowDiamond;

    FIELDS(UIVIPCrow, Component, vIPReward, image, crowSilver, crowGold, crowDiamond)

protected:
    void OnFirstFrame() override;

private:
    void Refresh();
};

// Moves the shortcuts down to make room for the signs of the running boosts.
#pragma once
#include "engine/time/Tween.h"

class BoostsManager;
class Element;

class HUBMoveBoost : public Component {
public:
    float initalPositionY = -357;
    float sizeBoost = 67;  // the height of one sign
    Needed<BoostsManager> boostsManager;
    Needed<Element> rect;

    void UpdatePosion();

    FIELDS(HUBMoveBoost, Component, initalPositionY, sizeBoost, boostsManager, rect)

protected:
    void OnFirstFrame() override;

private:
    Tween moveHubAnimation;
};

// Makes the pointing hand point at this element for as long as it is active, such as the request to tap. The element is only visible
// while it has the hand: tutorials, hints for quests and the entrance of a boss come first, so that the player is never asked for two
// things at once.
#pragma once
#include "engine/shared/SharedVariable.h"
#include "game/tutorial/TutorialPointerConfiguration.h"

class PointedAt : public Component {
public:
    Needed<TutorialReference> target;  // this element publishes itself there

    FIELDS(PointedAt, Component, target)

protected:
    void OnEnable() override;
    void OnFrame() override;
    void OnDisable() override;

private:
    int showing = 0;  // the hand's number for pointing here
};

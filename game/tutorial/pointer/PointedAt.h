// An element that the hand points at for as long as it is there, such as the request to tap. It is only seen while it has the hand:
// tutorials, hints of quests and the entrance of a boss come first, and nobody is asked for two things at once.
#pragma once
#include "engine/shared/SharedVariable.h"
#include "game/tutorial/TutorialPointerConfiguration.h"

class PointedAt : public Component {
public:
    Needed<TutorialReference> target;  // published here

    FIELDS(PointedAt, Component, target)

protected:
    void OnEnable() override;
    void OnFrame() override;
    void OnDisable() override;

private:
    int showing = 0;  // of the hand
};

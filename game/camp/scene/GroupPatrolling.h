// A path through the camp for one ally: its children are the points, in their order, and it leads from the last back to the first.
// A single point is a place to stay, where the ally plays the animation that "stays" names.
#pragma once
#include "engine/figure/Words.h"
#include "engine/object/Component.h"

class GroupPatrolling : public Component {
public:
    StateWord stays = "Stand";  // a state of the ally's animator

    const std::vector<Vector3>& PathPositions() const { return pathPositions; }
    bool IsPlace() const { return pathPositions.size() < 2; }

    FIELDS(GroupPatrolling, Component, stays)

protected:
    void OnCreate() override;

private:
    std::vector<Vector3> pathPositions;
};

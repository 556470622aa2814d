// A way through the camp for one person: its children are the points, in their order, and it leads back to the first. A single
// point is a place to stay, where he does what "stays" says.
#pragma once
#include "engine/figure/Words.h"
#include "engine/object/Component.h"

class GroupPatrolling : public Component {
public:
    StateWord stays = "Stand";  // a state of his animator

    const std::vector<Vector3>& PathPositions() const { return pathPositions; }
    bool IsPlace() const { return pathPositions.size() < 2; }

    FIELDS(GroupPatrolling, Component, stays)

protected:
    void OnCreate() override;

private:
    std::vector<Vector3> pathPositions;
};

/*
 * Reads the points once, at creation. Without children its own position becomes the single point,
 * so the path isn't empty.
 */
#include "game/camp/scene/GroupPatrolling.h"
#include "engine/data/Registry.h"

REGISTER(GroupPatrolling);

void GroupPatrolling::OnCreate() {
    for (auto& point : GetObject().GetChildren()) pathPositions.push_back(point->GetPosition());
    if (pathPositions.empty()) pathPositions.push_back(GetObject().GetPosition());
}

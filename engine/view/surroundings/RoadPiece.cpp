/*
 * Enters a road piece in the roster while it is enabled, and computes the sphere that encloses it.
 */
#include "engine/view/surroundings/RoadPiece.h"
#include "engine/data/Registry.h"
#include "engine/object/Roster.h"
#include "engine/view/surroundings/Landscape.h"

REGISTER_LOOK(RoadPiece);

void RoadPiece::OnEnable() {
    Statics<Roster<RoadPiece>>().Enter(*this);
    Enter(*this);
}
void RoadPiece::OnDisable() {
    Statics<Roster<RoadPiece>>().Leave(*this);
    Leave();
}

Bounds RoadPiece::GetBounds() const {
    // The centre lies halfway along the piece. A road of 13.46 gives a radius of about 8.1, from
    // 6.73 along and 4.5 across.
    float length = std::max(road, scenery), wide = scenery > 0 ? 12.f : 4.5f;
    return {GetObject().GetPosition() + Vector3(0, 0, length / 2), glm::length(Vector2(length / 2, wide))};
}

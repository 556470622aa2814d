// A stretch of road along z, beginning at its object: the ground, or what stands beside it. Pieces are placed one behind the
// other to make an endless road; beyond the last one the renderer adds standard pieces by itself.
//
//   { "name": "Path", "road": 13.46 }      { "name": "Street", "scenery": 40.38, "RoadPiece": { "landscape": "@Street" } }
#pragma once
#include "engine/object/Component.h"
#include "engine/view/camera/Visibility.h"

class Landscape;

class RoadPiece : public Component, public Visible {
public:
    float road = 0;            // metres of ground
    float scenery = 0;         // metres of houses, trees and lamps
    Ref<Landscape> landscape;  // by default the one that Surroundings shows
    int variant = -1;          // the seed of its random details; below 0 its place decides

    Bounds GetBounds() const override;

    FIELDS(RoadPiece, Component, road, scenery, landscape, variant)

protected:
    void OnEnable() override;
    void OnDisable() override;
};

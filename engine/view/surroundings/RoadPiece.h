// A stretch of road along z, beginning at its object: ground, or what stands beside it. Placed one behind the other they
// make a road without end; farther off than the last piece the view fills in by itself.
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
    Ref<Landscape> landscape;  // the one that is shown, if nothing is set
    int variant = -1;          // how chance fell; below 0 by its place

    Bounds GetBounds() const override;

    FIELDS(RoadPiece, Component, road, scenery, landscape, variant)

protected:
    void OnEnable() override;
    void OnDisable() override;
};

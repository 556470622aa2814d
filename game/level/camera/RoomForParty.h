// Keeps the hero and his allies in the picture above a panel that opens at their feet, however high the panel grows: the VirtualCamera on
// the same object looks lower, so that they stand higher, and widens its field of view if the room that is left is less than their height.
#pragma once
#include "engine/object/Component.h"

class Element;

class RoomForParty : public Component {
public:
    Needed<Element> room;     // the part of the screen that is left for the party
    float height = 2.4f;      // metres, with their hats
    float inFront = 0.5f;     // metres between the hero and whoever walks nearest to the camera
    float tiltSeconds = 0.5f;

    FIELDS(RoomForParty, Component, room, height, inFront, tiltSeconds)

protected:
    void OnFirstFrame() override;
    void OnFrame() override;

private:
    struct Framing {
        float lookedAt = 0;  // metres over the hero's feet
        float fieldOfView = 60;
    };
    Framing Fit(float lower, float upper) const;  // where the room ends: -1 and 1 are the picture's edges
    void Show(const Framing&);

    Framing usual, wanted;
};

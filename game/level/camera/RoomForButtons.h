// Once a second row of buttons stands over the road, a short or wide window would hide the party's feet: the camera beside it then
// looks nearer, so that everybody stands higher in the picture. Tall windows have the room, wide ones half of it.
#pragma once
#include "engine/object/Component.h"

class TabLockedButton;

class RoomForButtons : public Component {
public:
    Needed<TabLockedButton> row;  // it comes when this opens
    float nearer = 2.4f;          // metres, in a window of 9 by 16

    static float GetShortness(float aspect);  // 0 to 1
    void Make();

    FIELDS(RoomForButtons, Component, row, nearer)

protected:
    void OnFirstFrame() override;

private:
    float made = 0;  // metres
};

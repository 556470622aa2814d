// Makes room for the second row of buttons, which would hide the party's feet in a short or wide window: the VirtualCamera on the same
// object looks at a nearer point then, so that the party stands higher in the picture. A tall window needs no change, a wide one half of it.
#pragma once
#include "engine/object/Component.h"

class TabLockedButton;

class RoomForButtons : public Component {
public:
    Needed<TabLockedButton> row;  // the second row comes when this tab is unlocked
    float nearer = 2.4f;          // metres, in a window of 9 by 16

    static float GetShortness(float aspect);  // 0 for a tall window, 1 for a short one
    void Make();

    FIELDS(RoomForButtons, Component, row, nearer)

protected:
    void OnFirstFrame() override;

private:
    float made = 0;  // metres
};

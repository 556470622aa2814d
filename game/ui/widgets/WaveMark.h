// One wave on the way to the boss: what stands there before, while and after it is fought.
#pragma once
#include "engine/object/Component.h"

class WaveMark : public Component {
public:
    Needed<SceneObject> ahead, now, done;

    void Show(int wavesAhead);  // below 0: behind the player
    FIELDS(WaveMark, Component, ahead, now, done)
};

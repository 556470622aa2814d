// One wave on the way to the boss: what stands there before, while and after it is fought.
#pragma once
#include "engine/object/Component.h"

class KV_SoundSet;

class WaveMark : public Component {
public:
    Needed<SceneObject> ahead, now, done;

    Usual<KV_SoundSet> stamp{"SFX_WaveOver"};

    void Show(int wavesAhead);  // below 0: behind the player, and the one that was just fought is stamped
    FIELDS(WaveMark, Component, ahead, now, done, stamp)
};

// The marker of one wave on the UIProgressBar, with a picture each for before, while and after the wave is fought.
#pragma once
#include "engine/object/Component.h"

class KV_SoundSet;

class WaveMark : public Component {
public:
    Needed<SceneObject> ahead, now, done;

    Usual<KV_SoundSet> stamp{"SFX_WaveOver"};

    void Show(int wavesAhead);  // 0: the current wave; below 0: done, which is stamped if it was the current one
    FIELDS(WaveMark, Component, ahead, now, done, stamp)
};

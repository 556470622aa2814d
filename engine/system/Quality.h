// How much the picture may cost. 0 is the finest level; whoever draws or counts less on slow devices asks here.
#pragma once
#include "engine/object/Statics.h"

struct Quality {
    int level = 0;
    static int GetLevel() { return Statics<Quality>().level; }
    static void SetLevel(int to) { Statics<Quality>().level = to; }
};

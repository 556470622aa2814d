// What a hit and a death do to an enemy's surface: it flashes, it turns grey, it dissolves.
#pragma once
#include "engine/object/Ref.h"

class FigureModel;

class EnemyLook {
public:
    /// Whole and in its own colours. A hit makes it so much brighter: 1 is white.
    void Begin(const Ref<FigureModel>&, float flash);
    void Flash();
    void FadeAway();  // long enough to be seen falling, and soon enough for what comes after him
    void Advance(float seconds);
    bool IsGone() const { return dither.seconds > 0 && !dither.IsRunning(); }

private:
    /// One value on its way: 0 is where it began, 1 where it ends.
    struct Fade {
        float seconds = 0, passed = 0;
        bool IsRunning() const { return passed < seconds; }
        float Advance(float by);
    };
    Ref<FigureModel> model;
    float flashStrength = 0.5f;
    Fade highlight, dither, saturation;
};

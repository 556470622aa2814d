// What a hit and a death do to an enemy's surface: it flashes, it turns grey, it dissolves.
#pragma once
#include "engine/object/Ref.h"

class FigureModel;

class EnemyLook {
public:
    void Begin(const Ref<FigureModel>&);  // whole and in its own colours
    void Flash();
    void FadeAway();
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
    Fade highlight, dither, saturation;
};

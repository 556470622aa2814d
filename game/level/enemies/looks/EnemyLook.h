// Changes how an enemy's figure looks when it is hit and when it dies: it flashes, turns grey, and dissolves.
#pragma once
#include "engine/object/Ref.h"

class FigureModel;

class EnemyLook {
public:
    void Begin(const Ref<FigureModel>&);                 // whole and in its own colours
    void ComeOutOfFog();                                 // lets it appear out of the haze, for enemies that come far down the road
    void Flash(bool isGreat = false);                    // skips hits that follow closely: an enemy that is hit all the time would stay pale
    void FadeAway();                                     // turns dark and dissolves, sooner where many bodies lie, which would hide the fight
    void FadeAway(float afterSeconds, float inSeconds);  // keeps its colours while it dissolves: for giants
    void Advance(float seconds);
    void End() { Lie(false); }                           // the enemy isn't shown any more
    bool IsGone() const { return dither.seconds > 0 && !dither.IsRunning(); }

private:
    /// One value on its way: 0 is where it began, 1 where it ends.
    struct Fade {
        float seconds = 0, passed = 0;  // it waits while `passed` is below 0
        bool IsRunning() const { return passed < seconds; }
        float Advance(float by);
    };
    void Lie(bool);
    void Sink(float seconds);

    Ref<FigureModel> model;
    Fade highlight, dither, saturation, rest, fog;
    bool lies = false;  // it lies on the road, and is counted among the fallen
};

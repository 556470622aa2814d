// What a hit and a death do to an enemy's surface: it flashes, it turns grey, it dissolves.
#pragma once
#include "engine/object/Ref.h"

class FigureModel;

class EnemyLook {
public:
    void Begin(const Ref<FigureModel>&);                 // whole and in its own colours
    void ComeOutOfFog();                                 // far down the road
    void Flash(bool isGreat = false);                    // not at every hit: an enemy that is hit all the time would stay pale
    void FadeAway();                                     // turns dark, and fades sooner where many lie: they would hide the fight
    void FadeAway(float afterSeconds, float inSeconds);  // for a giant, who falls in his own colours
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

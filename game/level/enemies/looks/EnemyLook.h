// What a hit and a death do to an enemy's surface: it flashes, it turns grey, it dissolves.
#pragma once
#include "engine/object/Ref.h"

class FigureModel;

class EnemyLook {
public:
    void Begin(const Ref<FigureModel>&);                 // whole and in its own colours
    void ComeOutOfFog();                                 // far down the road
    void Flash(bool isGreat = false);                    // now and then: who is hit all the time would be pale for the whole fight
    void FadeAway();                                     // dark, and sooner where many lie: they would hide the fight
    void FadeAway(float afterSeconds, float inSeconds);  // a giant is seen to fall in his own colours
    void Advance(float seconds);
    void End() { Lie(false); }                           // nobody sees it any more
    bool IsGone() const { return dither.seconds > 0 && !dither.IsRunning(); }

private:
    /// One value on its way: 0 is where it began, 1 where it ends.
    struct Fade {
        float seconds = 0, passed = 0;  // below 0 it waits
        bool IsRunning() const { return passed < seconds; }
        float Advance(float by);
    };
    void Lie(bool);
    void Sink(float seconds);

    Ref<FigureModel> model;
    Fade highlight, dither, saturation, rest, fog;
    bool lies = false;  // and is counted
};

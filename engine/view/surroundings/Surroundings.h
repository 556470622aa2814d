// The place and the weather that are shown now. Any part of the weather may also be set by hand.
#pragma once
#include "engine/object/Ref.h"
#include "engine/view/surroundings/Landscape.h"

class Surroundings {
public:
    Weather weather;
    float saturation = 0;  // -100 grey to 0: the whole picture, but of a place that is only visited
    bool isVisit = false;
    float clearing = 0;    // metres round the eye in which no prop is shown
    float stage = 0;       // metres before the eye in which nobody is: who is presented behind them is the one to see
    float leastColour = 0; // 1: everything in its own colours, however grey the place is

    /// The place changes at once, or blends over so many seconds of true time.
    static void Show(const Ref<Landscape>&, float seconds = 0);
    static Surroundings& Get();
    const Ref<Landscape>& GetLandscape() const { return landscape; }
    void Update(float seconds);  // the application's

private:
    Ref<Landscape> landscape;
    Weather before;
    float blendSeconds = 0, blended = 0;
};

// The landscape and weather that are shown now. Code may also change any part of the weather directly.
#pragma once
#include "engine/object/Ref.h"
#include "engine/view/surroundings/Landscape.h"

class Surroundings {
public:
    Weather weather;
    float saturation = 0;  // of the whole picture: -100 is grey, 0 normal. Ignored on a visit
    bool isVisit = false;
    float clearing = 0;    // metres around the camera in which no props are shown
    float stage = 0;       // metres before the camera in which figures are hidden, so that the one presented behind them is seen
    float leastColour = 0; // the least saturation: with 1 everything has its own colours, however grey the place is

    /// Changes the landscape, at once or blending over so many seconds of true time.
    static void Show(const Ref<Landscape>&, float seconds = 0);
    static Surroundings& Get();
    const Ref<Landscape>& GetLandscape() const { return landscape; }
    void Update(float seconds);  // called by the application each frame

private:
    Ref<Landscape> landscape;
    Weather before;
    float blendSeconds = 0, blended = 0;
};

// What time it is, on each of the clocks. Say which one you mean: there is no default.
#pragma once
#include "engine/object/Ref.h"
#include "engine/time/DateTime.h"

class Time {
public:
    // The game's own time: it stands still in a pause. No frame of it is longer than 1/30 s: after a hitch several frames make up for a
    // third of a second at most, and the rest of the hitch only passes in true time.
    static float Delta();       // of this frame; in a physics step the length of the step
    static double Scaled();     // since the start

    // True time, whatever the game does; without the time that the window was hidden.
    static float UnscaledDelta();
    static double Unscaled();   // at the beginning of this frame

    static double SinceStart();  // real seconds, read at the call
    static std::int64_t Frame();

    /// The device's clock, which a player can set to anything. The game's rules read the trusted clock instead: InternetTimeHelper.
    static DateTime DeviceNow();

    /// Slows the game down for `who`, or stops it with 0, until `who` sets 1 or is destroyed. The scales of several objects are multiplied.
    static void SetScale(const Ref<Object>& who, float scale);
    static float GetScale();
};

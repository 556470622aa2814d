// The clocks that Time reads. The application advances them once a frame, and tests set them.
#pragma once
#include "engine/time/Time.h"
#include <vector>

class GameClock {
public:
    GameClock();

    /// Time only passes by Advance() and Pass() from now on. Without this call, the real clocks of this machine are used.
    void Simulate(DateTime deviceStart);
    bool IsSimulated() const { return isSimulated; }

    /// Begins a frame of so many seconds: the application passes at most 1/30 s. Returns the frame's true time, which includes AddHitch().
    double Advance(double realSeconds);
    /// Adds true time to the next frame, without any effect on the game's own time.
    void AddHitch(double realSeconds) { hitch += realSeconds; }
    /// How much faster than the game's own time its rules run, as in a battle at double speed. Holds from the next frame on.
    void SetPace(float to) { nextPace = to; }
    float GetPace() const { return pace; }  // of this frame
    /// How many frames this time needs, so that none lasts longer than 1/30 s, neither in true time nor at the pace of the rules.
    int CountFrames(double seconds) const;
    /// While physics steps run, Time::Delta() is the length of a step.
    void BeginStep(float seconds) { delta = seconds; }
    void EndSteps() { delta = frameDelta; }

    /// Lets simulated time pass without a frame, as if the window were hidden.
    void Pass(double realSeconds) { simulatedSeconds += realSeconds; }
    /// The player, or a test, sets the device's clock.
    void ShiftDevice(TimeSpan by) { deviceShift = deviceShift + by; }

    static constexpr double longestFrame = 1.0 / 3;  // the most of a hitch that the game makes up for, in several frames

private:
    friend Time;
    /// Steady, and goes on while the computer sleeps.
    static double RealSeconds();

    float delta = 0, frameDelta = 0, unscaledDelta = 0, pace = 1, nextPace = 1;
    double hitch = 0;
    double scaled = 0, unscaled = 0;
    std::int64_t frame = 0;

    bool isSimulated = false;
    double simulatedSeconds = 0;
    DateTime deviceStart;
    TimeSpan deviceShift;
    double start = RealSeconds();

    struct Request {
        Ref<Object> who;
        float scale;
    };
    std::vector<Request> requests;
};

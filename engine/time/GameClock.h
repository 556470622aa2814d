// Sets the clocks that Time reads. The application drives it; tests turn it.
#pragma once
#include "engine/time/Time.h"
#include <vector>

class GameClock {
public:
    GameClock();

    /// Simulated: no time passes but what Advance is given. Else the real clocks of this machine serve.
    void Simulate(DateTime deviceStart);
    bool IsSimulated() const { return isSimulated; }

    /// One frame. Of its duration, the game's own time takes a third of a second at most. The answer is the true time that it stands for.
    double Advance(double realSeconds);
    /// True time that the next frame stands for as well, and of which the game's own time takes nothing.
    void AddHitch(double realSeconds) { hitch += realSeconds; }
    /// The game's rules may run faster than its clock, as in a battle at double speed. From the next frame on.
    void SetPace(float to) { nextPace = to; }
    float GetPace() const { return pace; }  // of this frame
    /// So many frames make up so much time, if none is to be longer than 1/30 s by the clock nor at the rules' pace.
    int CountFrames(double seconds) const;
    /// While physics steps run, Time::Delta() is the length of a step.
    void BeginStep(float seconds) { delta = seconds; }
    void EndSteps() { delta = frameDelta; }

    /// Real time that no frame saw: the window was hidden, or a test says so.
    void Pass(double realSeconds) { simulatedSeconds += realSeconds; }
    /// The player, or a test, sets the device's clock.
    void ShiftDevice(TimeSpan by) { deviceShift = deviceShift + by; }

    static constexpr double longestFrame = 1.0 / 3;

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

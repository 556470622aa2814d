// A timer for work that needn't be done in every frame:
//
//     Interval refresh{0.5f};                                                       // in the class
//     void UIHero::OnFrame() { if (IsOpen() && refresh.IsDue()) ShowTraining(); }
#pragma once
#include "engine/time/Time.h"

class Interval {
public:
    explicit Interval(float seconds) : seconds(seconds) {}
    static Interval FromNowOn(float seconds) {  // the first IsDue() is true, too
        Interval made(seconds);
        made.MakeDue();
        return made;
    }

    /// Call it once a frame: true once in so many seconds. These are real ones, unless you pass the frame's length on another clock.
    bool IsDue(float frameSeconds = Time::UnscaledDelta()) {
        passed += frameSeconds;
        if (passed <= seconds) return false;
        passed = 0;
        return true;
    }
    void Restart() { passed = 0; }        // the work was done meanwhile
    void MakeDue() { passed = seconds; }  // at the next IsDue()

private:
    float seconds, passed = 0;
};

// For what needs no look in every frame:
//
//     Interval refresh{0.5f};                                                       // in the class
//     void UIHero::OnFrame() { if (IsOpen() && refresh.IsDue()) ShowTraining(); }
#pragma once
#include "engine/time/Time.h"

class Interval {
public:
    explicit Interval(float seconds) : seconds(seconds) {}
    static Interval FromNowOn(float seconds) {  // the first question is due, too
        Interval made(seconds);
        made.MakeDue();
        return made;
    }

    /// Whoever asks in each frame that counts hears true once in so many seconds. They are real ones, unless you say how long the frame
    /// was.
    bool IsDue(float frameSeconds = Time::UnscaledDelta()) {
        passed += frameSeconds;
        if (passed <= seconds) return false;
        passed = 0;
        return true;
    }
    void Restart() { passed = 0; }        // somebody has looked meanwhile
    void MakeDue() { passed = seconds; }  // at the next question

private:
    float seconds, passed = 0;
};

// Whether somebody follows the step he is shown, as far as his taps and the time that passes tell.
#pragma once

class TutorialStep;

class TutorialAttention {
public:
    void Begin();                     // it is shown from now on
    void Watch(const TutorialStep&);  // every frame

    bool HasLooked() const;           // a tap that was under way when it appeared waves nothing away
    bool HasRead() const;
    bool TurnsAway() const { return hasTappedBeside && tap == Tap::Meant; }
    bool HasTappedBeside() const { return hasTappedBeside; }
    bool IsAway() const;              // nobody stands still for ever because he looks elsewhere

private:
    /// Of one frame: on what is lit; elsewhere, as all the time; elsewhere, and on purpose.
    enum class Tap { None, Lit, Beside, Meant };
    Tap ReadTap(const TutorialStep&);

    Tap tap = Tap::None;
    bool hasTappedBeside = false;
    float secondsShown = 0, secondsQuiet = 0;
};

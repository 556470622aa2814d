// The trusted clock, which every timer of the game reads: InternetTimeHelper::TimeNow(). A web server says once in a run
// what time it is, so that setting the device's clock moves no timer. Without an answer the device's clock has to do.
// The component is a step of the start-up: it tells when the time is known.
#pragma once
#include "engine/shared/SceneLocal.h"

class InternetTimeHelper : public Component {
public:
    Ref<DoneFlag> boolVariable;

    static DateTime TimeNow();
    static DateTime TimeStartGame();  // when the server's answer came
    static std::string TimeNowString();
    static std::string TimeStartGameString();
    static bool Loaded();
    /// The device's clock says months earlier or later, so that one of them is wrong: nothing ends that was paid for.
    static bool IsDoubtful();

    FIELDS(InternetTimeHelper, Component, boolVariable)

protected:
    void OnCreate() override { TellWhenLoaded(); }

private:
    Task<> TellWhenLoaded();
};

// The trusted clock, which every timer of the game reads: InternetTimeHelper::TimeNow(). It asks a web server for the time once
// in each run, so that setting the device's clock changes no timer. Without an answer it uses the device's clock. The component
// is a step of the start-up: it sets its variable when the time is known.
#pragma once
#include "engine/shared/SceneLocal.h"

class InternetTimeHelper : public Component {
public:
    Ref<DoneFlag> boolVariable;

    static DateTime TimeNow();
    static DateTime TimeStartGame();  // the time at which the server's answer came
    static std::string TimeNowString();
    static std::string TimeStartGameString();
    static bool Loaded();
    /// The trusted clock and the device's are months apart, so one of them is wrong. Then nothing may end that was paid for.
    static bool IsDoubtful();

    FIELDS(InternetTimeHelper, Component, boolVariable)

protected:
    void OnCreate() override { TellWhenLoaded(); }

private:
    Task<> TellWhenLoaded();
};

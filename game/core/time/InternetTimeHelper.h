// The trusted clock, which every timer of the game reads: InternetTimeHelper::TimeNow(). A web server says once in a run
// what time it is, so that setting the device's clock moves no timer. Without an answer the device's clock has to do.
#pragma once
#include "engine/time/DateTime.h"
#include "engine/time/Routine.h"
#include "game/core/pools/Singleton.h"

class InternetTimeHelper : public Singleton<InternetTimeHelper> {
public:
    static DateTime TimeNow();
    static DateTime TimeStartGame();  // when the server's answer came
    static std::string TimeNowString();
    static std::string TimeStartGameString();
    static bool Loaded();

    FIELDS(InternetTimeHelper, Singleton<InternetTimeHelper>)

protected:
    void OnCreate() override;

private:
    Task<> Ask();

    DateTime anchor;
    double anchoredAt = 0;  // real seconds since the start
    bool loaded = false;
};

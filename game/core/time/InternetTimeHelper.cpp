#include "game/core/time/InternetTimeHelper.h"
#include "engine/data/Registry.h"
#include "engine/time/Time.h"
#include "game/core/time/InternetTime.h"
#include "game/core/time/TimeHelper.h"

REGISTER(InternetTimeHelper);

void InternetTimeHelper::OnCreate() {
    TheWorld().Keep(GetObject());
    Ask();
}

Task<> InternetTimeHelper::Ask() {
    double asked = Time::SinceStart();
    auto answer = co_await GameInternetTime::GetCurrentTimeAsync();
    anchor = answer.value_or(Time::DeviceNow());
    anchoredAt = Time::SinceStart();
    Log::Info("Time spend to get internet time: {}", anchoredAt - asked);
    loaded = true;
}

bool InternetTimeHelper::Loaded() {
    auto clock = Instance();
    return clock && clock->loaded;
}

DateTime InternetTimeHelper::TimeStartGame() { return Loaded() ? Instance()->anchor : Time::DeviceNow(); }

DateTime InternetTimeHelper::TimeNow() {
    if (!Loaded()) return Time::DeviceNow();
    return Instance()->anchor + TimeSpan::FromSeconds(Time::SinceStart() - Instance()->anchoredAt);
}

std::string InternetTimeHelper::TimeNowString() { return TimeHelper::TimeFormatted(TimeNow()); }
std::string InternetTimeHelper::TimeStartGameString() { return TimeHelper::TimeFormatted(TimeStartGame()); }

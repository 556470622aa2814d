/*
 * Recharges a currency over time and handles periods of infinite energy. StartUp reads the stored
 * times and the server's clock, and OnFrame does nothing until it has finished. After that,
 * OnFrame advances currentTime itself and either hands out whole recharge periods or waits for the
 * infinite period to end. Spending reaches TakeBack through SpentEvent. Both lastTime and
 * expireTime are stored, so time that passes while the game is closed counts too.
 */
#include "game/spare/economy/energy/KV_EnergyManager.h"
#include "engine/prefs/Preferences.h"
#include "game/core/economy/KV_Currency.h"
#include "game/core/time/InternetTime.h"
#include "game/core/time/TimeHelper.h"
#include <cmath>

REGISTER(KV_EnergyManager);

static std::optional<DateTime> ReadTime(const std::string& key) {
    bool isRead = false;
    DateTime time = TimeHelper::GetTimeFromString(Preferences::Hidden().GetText(key), &isRead);
    return isRead ? std::optional(time) : std::nullopt;
}
static void StoreTime(const std::string& key, DateTime time) {
    Preferences::Hidden().SetText(key, TimeHelper::TimeFormatted(time));
}

Task<> KV_EnergyManager::CheckCurrentTime() {
    // A counter rather than a flag, because several checks can overlap; RetrievingTime() is true
    // until the last one has its answer.
    ++reading;
    auto time = co_await KV_InternetTime::GetCurrentTimeAsync();
    --reading;
    noConnection = !time;
    currentTime = time.value_or(Time::DeviceNow());
}

bool KV_EnergyManager::IsFull() const { return energy->IntValue() >= maxEnergy.GetValue(); }

TimeSpan KV_EnergyManager::TimeLeft() const {
    if (infiniteEnergy) return expireTime - currentTime;
    return TimeSpan::FromMinutes(minutesDelay.GetValue()) - (currentTime - lastTime);
}

void KV_EnergyManager::FillUp(bool fireUpdateEvent) {
    // Never lowers the amount: 12 units with a limit of 10 stay 12.
    energy->SetValue(std::max(maxEnergy.GetValue(), energy->IntValue()), fireUpdateEvent);
}

void KV_EnergyManager::StartPeriod() {
    lastTime = currentTime;
    StoreTime(key, lastTime);
}

Task<> KV_EnergyManager::StartUp() {
    energy->SpentEvent.Register(this, &KV_EnergyManager::TakeBack);
    if (infiniteEnergyListener)
        infiniteEnergyListener->Register(this, static_cast<void (KV_EnergyManager::*)(Vector3)>(&KV_EnergyManager::SetInfiniteEnergy));
    expireTime = ReadTime(infiniteKey).value_or(DateTime());  // first: more may be bought while the server answers
    co_await CheckCurrentTime();
    infiniteEnergy = expireTime > currentTime;
    if (auto stored = ReadTime(key)) {
        // Without the limit, a start in the future would hold back recharging until that time had
        // come.
        lastTime = std::min(*stored, currentTime);  // a wrong clock may have written it
    } else {
        StartPeriod();
        FillUp(true);
    }
    loaded = true;
}

// ---- time

void KV_EnergyManager::OnFrame() {
    // While energy is full and not infinite, currentTime stands still.
    if (!loaded || RetrievingTime() || (!infiniteEnergy && IsFull())) return;
    currentTime = currentTime + TimeSpan::FromSeconds(double(Time::Delta()));
    if (!infiniteEnergy) return Recharge();
    if (currentTime <= expireTime) return;
    infiniteEnergy = false;
    FillUp(true);
}

void KV_EnergyManager::Recharge() {
    // At least one minute, which also prevents a division by zero below.
    TimeSpan period = TimeSpan::FromMinutes(std::max(1, minutesDelay.GetValue()));
    auto passed = (currentTime - lastTime).ticks / period.ticks;
    // Limited to the units missing; this can be negative when energy is above the limit.
    int count = int(std::min<std::int64_t>(passed, maxEnergy.GetValue() - energy->IntValue()));
    if (count <= 0) return;
    // Moves on by whole periods only, so the rest counts towards the next unit: 75 minutes at a
    // delay of 30 give 2 units and leave 15 minutes.
    lastTime = lastTime + TimeSpan{period.ticks * count};
    StoreTime(key, lastTime);
    // Drops do not raise the amount yet, but their periods are already used up by the new
    // lastTime, so they are not handed out again.
    if (spawnEnergyDrops && energy->dropSpawnEvent && energy->dropPool)
        energy->SpawnDrop(float(count), (dropSpawnPosition ? *dropSpawnPosition : GetObject()).GetPosition());
    else energy->Earn(count);
    onRecharge.Invoke();
}

// ---- payments and endless energy

/// Gives spent energy back while energy is infinite. Otherwise the first unit below the limit starts a new recharge period.
Task<> KV_EnergyManager::TakeBack(double paid) {
    if (infiniteEnergy) energy->SetValue(energy->IntValue() + paid, false);
    else if (std::nearbyint(energy->Value()) + 1 == maxEnergy.GetValue()) {
        // The clock stood still while energy was full, so it must be read again before it becomes
        // the start of a period.
        co_await CheckCurrentTime();
        StartPeriod();
    }
}

void KV_EnergyManager::SetInfiniteEnergy(Vector3 span) { SetInfiniteEnergy(int(span.x), int(span.y), int(span.z)); }
void KV_EnergyManager::SetInfiniteEnergy(int days, int hours, int minutes) {
    // 1 day, 2 hours and 30 minutes make 1590 minutes. The 24.0 makes the sum a double, so many
    // days cannot overflow an int.
    SetInfiniteEnergy(TimeSpan::FromMinutes((days * 24.0 + hours) * 60 + minutes));
}
Task<> KV_EnergyManager::SetInfiniteEnergy(TimeSpan timer) {
    co_await CheckCurrentTime();
    lastTime = currentTime;
    // A period that ends at 14:00, extended by 2 hours at 13:00, ends at 16:00; one that is over
    // starts again from now.
    expireTime = std::max(expireTime, currentTime) + timer;
    FillUp(false);
    StoreTime(infiniteKey, expireTime);
    infiniteEnergy = true;
}

// Recharges energy by a web server's time: one unit every minutesDelay minutes, up to maxEnergy. Energy can also be infinite for
// a while. KV_EnergyStartLevelCondition makes the start of a level cost energy.
#pragma once
#include "engine/object/Component.h"
#include "engine/shared/CallList.h"
#include "game/core/events/KV_SharedReference.h"

class KV_Currency;

class KV_EnergyManager : public Component {
public:
    std::string key = "EnergyTimer", infiniteKey = "InfinteEnergyTimer";  // preferences that store the times
    Needed<KV_Currency> energy;
    KV_SharedIntReference maxEnergy = 10, minutesDelay = 30;
    bool spawnEnergyDrops = false;       // units fall as drops, and count when they are collected
    Ref<SceneObject> dropSpawnPosition;  // this object, if none
    CallList<> onRecharge;
    Ref<SharedVector3Event> infiniteEnergyListener;  // days, hours, minutes

    const Ref<KV_Currency>& Energy() const { return energy; }
    bool IsFull() const;
    bool InfiniteEnergy() const { return infiniteEnergy; }
    bool NoConnection() const { return noConnection; }  // the device's clock is used instead
    bool RetrievingTime() const { return reading > 0; }
    TimeSpan TimeLeft() const;
    int MinutesLeft() const { return minutesDelay.GetValue() - 1 - (currentTime - lastTime).Minutes(); }
    int SecondsLeft() const { return 59 - (currentTime - lastTime).Seconds(); }

    void SetInfiniteEnergy(Vector3 daysHoursMinutes);
    void SetInfiniteEnergy(int days, int hours, int minutes);
    Task<> SetInfiniteEnergy(TimeSpan timer);  // a running period is extended
    Task<> CheckCurrentTime();

    FIELDS(KV_EnergyManager, Component, key, infiniteKey, energy, maxEnergy, minutesDelay, spawnEnergyDrops, dropSpawnPosition,
           onRecharge, infiniteEnergyListener)
    OPERATIONS(KV_EnergyManager, CheckCurrentTime)

protected:
    void OnFirstFrame() override { StartUp(); }
    void OnFrame() override;
    void OnFocus(bool hasFocus) override { if (hasFocus) CheckCurrentTime(); }

private:
    Task<> StartUp();
    Task<> TakeBack(double paid);
    void FillUp(bool fireUpdateEvent);
    void Recharge();
    void StartPeriod();

    DateTime lastTime, currentTime, expireTime;
    bool loaded = false, infiniteEnergy = false, noConnection = false;
    int reading = 0;
};

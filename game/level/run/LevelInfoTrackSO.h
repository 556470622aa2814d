// Statistics of the present level, for analytics: waves, money, pauses, and the health that is left. LevelManager begins and ends the
// counting; the reports on levels read the numbers, and reset them when the next level starts.
#pragma once
#include "engine/object/ConfigAsset.h"
#include "engine/shared/SharedEvent.h"
#include "engine/shared/SharedVariable.h"

class KV_Currency;

class LevelInfoTrackSO : public ConfigAsset {
public:
    void StartTrack();
    void EndTrack();
    void ResetValues();
    void MarkBossDefeated() { bossDefeated = true; }

    int WavesCleared() const;
    int WavesTotal() const;
    int ZombiesCleared() const;
    int ZombiesTotal() const;
    double MoneyEarned() const { return moneyEarned; }
    double MoneySpent() const { return moneySpent; }
    double IngotsEarned() const { return ingotsEarned; }
    double IngotsSpent() const { return ingotsSpent; }
    int PausesAmount() const { return pausesAmount; }
    float SurvivorHPRemainPercentage() const;  // 0 to 1
    float GetHPBossPercentage();               // the last one seen
    std::string DefeatedBy() const;

    FIELDS(LevelInfoTrackSO, ConfigAsset)

private:
    void Listen(bool isOn);
    void OnEarnMoney(double amount) { moneyEarned += amount; }
    void OnSpentMoney(double amount) { moneySpent += amount; }
    void OnEarnIngot(double amount) { ingotsEarned += amount; }
    void OnSpentIngot(double amount) { ingotsSpent += amount; }
    void OnPause(bool isPaused) { pausesAmount += isPaused; }

    Ref<KV_Currency> money, ingots;
    bool bossDefeated = false;
    double moneyEarned = 0, moneySpent = 0, ingotsEarned = 0, ingotsSpent = 0;
    int pausesAmount = 0;
    float bossHealth = 1;
};

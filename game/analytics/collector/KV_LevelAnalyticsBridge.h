// Sends how each level begins and ends, with what the hero carried and how far he came. Every level that began ends exactly once:
// while one runs, a report of it as abandoned is stored, which the next start sends if the game never came to say more.
#pragma once
#include "engine/services/Reports.h"
#include "engine/shared/SharedEvent.h"

class LevelInfoTrackSO;
class PerkSlotSO;

class KV_LevelAnalyticsBridge : public Component {
public:
    std::vector<Ref<PerkSlotSO>> perkSlots;
    Usual<LevelInfoTrackSO> levelRun;

    FIELDS(KV_LevelAnalyticsBridge, Component, perkSlots, levelRun)

protected:
    void OnCreate() override;
    void OnFirstFrame() override;
    int GetOrder() const override { return -24; }  // once the collector knows the player

private:
    void OnLevelStart();
    void OnChallengeMode(bool isOn);
    void OnLevelExit();
    void OnLevelReopen();
    void FinishLevel(const std::string& result);
    static void CountStreak(bool isWon);

    void SavePendingLevelEnd(ReportValues);
    static void ReplayPendingLevelEnd();

    ReportValues CreateLevelProperties() const;
    ReportValues CreateProgressProperties() const;
    std::string GetAlliesInfos() const;

    std::string activeMode;  // empty while no level runs
    int activeLevel = 0, exitCounter = 0;
    double levelStartTime = 0;
    bool backgrounded = false;
};

// Sends the analytics events about the beginning and the end of each level, with the hero's equipment and progress. Every level that
// began ends exactly once: while one runs, a report with the result "exit" is stored, which the next start of the game sends if the
// game was killed before it could report the end.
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
    int GetOrder() const override { return -24; }  // after KV_AnalyticsManager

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

// For analytics: measures how long the player takes for the current quest, also across restarts of the game. QuestManager drives
// it; code that reports quests listens to its events and calls DescribeQuest.
#pragma once
#include "engine/object/ConfigAsset.h"
#include "engine/services/Reports.h"
#include "engine/time/Interval.h"
#include "game/core/events/KV_ObserverEvent.h"

class QuestInfoTrackSO : public ConfigAsset {
public:
    KV_ObserverEvent<> OnStartNewQuest, OnCompleteQuest;

    void Init();
    void UpdateTrack();
    void OnDestroyManager();

    /// The current quest's values for a report; for a completed one also its reward and how long it took.
    ReportValues DescribeQuest(bool isCompleted) const;

    FIELDS(QuestInfoTrackSO, ConfigAsset)

private:
    void StartNewQuest();
    void CompleteQuest();
    void KeepDuration();

    float duration = 0;  // seconds of game time
    Interval contSave{2};
};

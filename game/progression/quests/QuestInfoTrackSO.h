// How long the player has needed for the current quest, also over several starts of the game. The quest manager drives it; who
// reports quests listens to its events and reads the rest.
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

    /// The current quest as the collector knows it; a completed one also with what it paid and how long it took.
    ReportValues DescribeQuest(bool isCompleted) const;

    FIELDS(QuestInfoTrackSO, ConfigAsset)

private:
    void StartNewQuest();
    void CompleteQuest();
    void KeepDuration();

    float duration = 0;  // seconds of game time
    Interval contSave{2};
};

/*
 * Measures how long the current quest has run and passes its start and end on to the listeners of
 * this asset. The time survives a restart, because Init loads what KeepDuration saved.
 * QuestManager must exist before Init.
 */
#include "game/analytics/tracking/QuestInfoTrackSO.h"
#include "engine/data/Registry.h"
#include "engine/prefs/Preferences.h"
#include "engine/time/Time.h"
#include "game/progression/quests/QuestManager.h"

REGISTER(QuestInfoTrackSO);

static constexpr const char *durationKey = "SAVE_DURATION_QUEST", *lastDurationKey = "SAVE_LAST_DURATION_QUEST", *firstTimeKey = "SAVE_FIRST_TIME_OPEN";

/// The first quest of a new player starts without the end of another one.
void QuestInfoTrackSO::Init() {
    auto& stored = Preferences::Hidden();
    duration = stored.GetFloat(durationKey);
    QuestManager::Instance()->OnStartNewQuest.Register(this, &QuestInfoTrackSO::StartNewQuest);
    QuestManager::Instance()->OnCompleteQuest.Register(this, &QuestInfoTrackSO::CompleteQuest);
    // Reads true until the next line has stored false, so later starts of the game return here.
    if (!stored.GetBool(firstTimeKey, true)) return;
    stored.SetBool(firstTimeKey, false);
    OnStartNewQuest.Raise();
}

void QuestInfoTrackSO::KeepDuration() {
    contSave = 0;
    Preferences::Hidden().SetFloat(durationKey, duration);
}

void QuestInfoTrackSO::UpdateTrack() {
    duration += Time::Delta();
    contSave += Time::Delta();
    // Saves about every two seconds instead of in each frame; a sudden end of the game loses
    // little more than that.
    if (contSave > 2) KeepDuration();
}

void QuestInfoTrackSO::CompleteQuest() {
    // Stored before the event and before StartNewQuest sets the duration to 0, so the finished
    // quest's time is kept under its own key.
    Preferences::Hidden().SetFloat(lastDurationKey, duration);
    OnCompleteQuest.Raise();
}

void QuestInfoTrackSO::StartNewQuest() {
    duration = 0;
    KeepDuration();
    OnStartNewQuest.Raise();
}

void QuestInfoTrackSO::OnDestroyManager() {
    OnStartNewQuest.Reset();
    OnCompleteQuest.Reset();
    KeepDuration();
}

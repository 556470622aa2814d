/*
 * Passes actions and clicks on as they come, but adds durations to the screen events. OnFrame adds
 * up the time, an exit reports it and sets it aside, and the next show reports it again as the
 * time spent on the previous screen.
 */
#include "game/analytics/collector/KV_TutorialAnalyticsBridge.h"
#include "engine/data/Registry.h"
#include "game/analytics/KV_AnalyticsManager.h"
#include "game/level/BattleBoard.h"
#include <cmath>

REGISTER(KV_TutorialAnalyticsBridge);

static int ToMilliseconds(float seconds) { return Saturate<int>(std::nearbyint(seconds * 1000)); }

void KV_TutorialAnalyticsBridge::OnCreate() {
    using Told = TutorialInfoTrackSO;
    info->OnTutorialAction.Register(this, [](const Told::ActionInfo& told) {
        KV_AnalyticsManager::RecordEvent("tutorial_action", ReportOf(told));
    });
    info->OnTutorialClickInfo.Register(this, [](const Told::ButtonClickInfo& told) {
        KV_AnalyticsManager::RecordEvent("button_click", ReportOf(told));
    });
    info->OnTutorialScreenExit.Register(this, &KV_TutorialAnalyticsBridge::OnTutorialScreenExit);
    info->OnTutorialScreenShow.Register(this, &KV_TutorialAnalyticsBridge::OnTutorialScreenShow);
}

// Unscaled time also runs while the game's own time stands still. Outside tutorials the clock is
// held at 0.
void KV_TutorialAnalyticsBridge::OnFrame() { durationScreen = TheBattle().inTutorial->GetValue() ? durationScreen + Time::UnscaledDelta() : 0; }

void KV_TutorialAnalyticsBridge::OnPause(bool isPaused) {
    if (isPaused && TheBattle().inTutorial->GetValue()) OnTutorialScreenExit({currentScreen});
}

void KV_TutorialAnalyticsBridge::OnTutorialScreenExit(TutorialInfoTrackSO::ScreenExitInfo told) {
    told.PrevScreenDuration = ToMilliseconds(durationScreen);
    lastDurationScreen = std::exchange(durationScreen, 0);
    KV_AnalyticsManager::RecordEvent("screen_exit", ReportOf(told));
}

void KV_TutorialAnalyticsBridge::OnTutorialScreenShow(TutorialInfoTrackSO::ScreenShowInfo told) {
    if (told.PrevScreenName.empty()) told.PrevScreenName = currentScreen;
    currentScreen = told.ScreenName;
    // After an exit at 3.2 seconds the clock has started again near 0, so the larger value is the
    // one set aside: 3200. Without an exit the clock itself still holds the time.
    told.PrevScreenDuration = ToMilliseconds(std::max(durationScreen, std::exchange(lastDurationScreen, 0)));
    KV_AnalyticsManager::RecordEvent("screen_show", ReportOf(told));
}

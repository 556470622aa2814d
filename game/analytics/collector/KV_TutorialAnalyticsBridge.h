// Sends the steps of tutorials (TutorialInfoTrackSO) as analytics events, and measures how long the player stays on each screen through
// which they lead him.
#pragma once
#include "engine/shared/SharedVariable.h"
#include "game/analytics/tracking/TutorialInfoTrackSO.h"

class KV_TutorialAnalyticsBridge : public Component {
public:
    Usual<TutorialInfoTrackSO> info{"TutorialTracker"};

    FIELDS(KV_TutorialAnalyticsBridge, Component, info)

protected:
    void OnCreate() override;
    void OnFrame() override;
    void OnPause(bool isPaused) override;

private:
    void OnTutorialScreenExit(TutorialInfoTrackSO::ScreenExitInfo);
    void OnTutorialScreenShow(TutorialInfoTrackSO::ScreenShowInfo);

    std::string currentScreen = "main";
    float durationScreen = 0, lastDurationScreen = 0;  // seconds; the second is kept until the next screen is shown
};

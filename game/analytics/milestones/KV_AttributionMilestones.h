// Reports the player's progress to the attribution service: levels, quests, heroes, the camp and so on. It shows how far players come whom
// an advertisement brought.
#pragma once
#include "engine/services/Analytics.h"
#include "engine/shared/SharedEvent.h"
#include <deque>

class CampLevel;
class KV_MissionsManagerSO;
class SurvivorPassManager;
struct OnTraningData;

class KV_AttributionMilestones : public Component {
public:
    Usual<SharedEvent<OnTraningData>> onTrained;
    Usual<SurvivorPassManager> survivorPassManager{"SurvivorPass"};
    Usual<KV_MissionsManagerSO> dailyMissions, weeklyMissions;

    FIELDS(KV_AttributionMilestones, Component, onTrained, survivorPassManager, dailyMissions, weeklyMissions)

protected:
    void OnFirstFrame() override;

private:
    void LevelComplete();
    void FinishATutorial(int index);
    void QuestClaimed();
    void FinishTraining(const OnTraningData&);
    void WinChallenge();
    void OW_Revenue();

    void EnqueueQuestEvent(std::string event, const Attribution::Attributes&);
    void SendNext();
    std::deque<std::pair<std::string, Attribution::Attributes>> waiting;  // the service takes one at a time
    float secondsToWait = 0;  // the first of all goes at once
};

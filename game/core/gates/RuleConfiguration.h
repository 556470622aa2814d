// Does something after an event came so many times: the rate prompt after the third won level, an offer after a defeat.
// It counts from a level on, and waits with the deed until the player is in the battle and nothing else has his attention.
// RulesManager says what it does. Its name is part of the save key.
#pragma once
#include "game/core/events/KV_SharedReference.h"
#include "game/core/state/KV_GameState.h"

class KV_SaveGroup;

class RuleConfiguration : public ConfigAsset {
public:
    Ref<SharedEventBase> EventTrigger;
    int AmountTimeToAction = 1;
    KV_SharedIntReference StartRuleLevel;
    bool Loop = true;        // else it acts once for good
    float CooldownTime = 0;  // true seconds after each deed in which nothing counts
    KV_SharedBoolReference ChallengeMenuOpened, InChallengeMode, InMinigame, TutorialOn;
    Usual<KV_SaveGroup> playerConfigs;

    void StartRule(std::vector<Call> action);

    FIELDS(RuleConfiguration, ConfigAsset, EventTrigger, AmountTimeToAction, StartRuleLevel, Loop, CooldownTime, ChallengeMenuOpened,
           InChallengeMode, InMinigame, TutorialOn, playerConfigs)

private:
    void Count();
    void OnChangeState();
    void DoRule();
    bool CanDoRule() const;
    void SetTriggered();
    std::string GetKey() const { return "RULE_" + name; }

    std::vector<Call> action;
    int countTimes = 0;
    bool triggered = false;    // it has acted, maybe in an earlier run
    bool inCooldown = false;
    bool doingAction = false;  // due, and waiting for the battle
};

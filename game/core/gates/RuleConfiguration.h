// A rule: some calls are made each time an event has come so many times, such as fireworks for every tenth giant. It counts from
// some level on. If a challenge, minigame or tutorial is on when the calls are due, the next event tries again; if the battle doesn't
// run, they wait until it does. A RulesManager has the calls. The asset's name is part of the save key.
#pragma once
#include "game/core/events/KV_SharedReference.h"
#include "game/core/state/KV_GameState.h"

class KV_SaveGroup;

class RuleConfiguration : public ConfigAsset {
public:
    Ref<SharedEventBase> EventTrigger;
    int AmountTimeToAction = 1;
    KV_SharedIntReference StartRuleLevel;
    bool Loop = true;        // else the rule acts only once ever
    float CooldownTime = 0;  // true seconds after each action in which events don't count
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
    bool triggered = false;    // the rule has acted, maybe in an earlier run of the game
    bool inCooldown = false;
    bool doingAction = false;  // due, and waiting until it may act
};

/*
 * Counts how often an event is raised and makes a rule's calls when enough have come. StartRule
 * resets the state and registers Count, which runs DoRule at once or, while the battle isn't
 * running, leaves it to OnChangeState. SetTriggered records that the rule has acted and, for a
 * looping rule, restarts the count and begins the cooldown.
 */
#include "game/core/gates/RuleConfiguration.h"
#include "engine/system/Log.h"
#include "engine/time/Tween.h"
#include "game/core/RunBoard.h"
#include "game/save/KV_SaveGroup.h"

REGISTER(RuleConfiguration);

void RuleConfiguration::StartRule(std::vector<Call> does) {
    if (!EventTrigger) return Log::Warning("Rule is not been configured!");
    triggered = playerConfigs->Get(GetKey(), false);
    countTimes = 0;
    inCooldown = doingAction = false;
    action = std::move(does);
    Handler<> count(this, &RuleConfiguration::Count);
    EventTrigger->UnregisterPlain(count);  // the scene may have been loaded before
    EventTrigger->RegisterPlain(count);
}

void RuleConfiguration::Count() {
    if ((triggered && !Loop) || inCooldown || doingAction || TheRun().Level() < StartRuleLevel.GetValue()) return;
    // With an AmountTimeToAction of 10, the tenth event passes. If CanDoRule refuses it, the count
    // isn't reset, so the eleventh passes this test too.
    if (++countTimes < AmountTimeToAction || !CanDoRule()) return;
    // Set before the calls are made, so events that they raise themselves aren't counted.
    doingAction = true;
    if (TheRun().IsPlaying()) return DoRule();
    // Marks the rule as having acted while its calls still wait. DoRule marks it again later,
    // which starts another cooldown if the rule loops.
    SetTriggered();
    TheRun().gameState->onChange.Register(this, &RuleConfiguration::OnChangeState);
}

void RuleConfiguration::OnChangeState() {
    if (!TheRun().IsPlaying() || !CanDoRule()) return;
    TheRun().gameState->onChange.Unregister(this, &RuleConfiguration::OnChangeState);
    DoRule();
}

void RuleConfiguration::DoRule() {
    // Goes through a copy, so the loop stays valid if a call leads to StartRule, which replaces
    // the list.
    for (const Call& call : std::vector(action)) call();
    doingAction = false;
    SetTriggered();
}

bool RuleConfiguration::CanDoRule() const {
    return !ChallengeMenuOpened.GetValue() && !InChallengeMode.GetValue() && !TutorialOn.GetValue() && !InMinigame.GetValue();
}

void RuleConfiguration::SetTriggered() {
    playerConfigs->Set(GetKey(), true);
    triggered = true;
    if (!Loop) return;
    countTimes = 0;
    inCooldown = true;
    After(this, CooldownTime, Clock::Real, [this] { inCooldown = false; });
}

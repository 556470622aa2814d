/*
 * Runs a latched condition: starting clears it and begins to listen, at once or after the delay;
 * what it hears completes it.
 */
#include "game/tutorial/conditions/ConditionKinds.h"

void LatchedCondition::StartCondition() {
    ResetCondition();
    // Otherwise a delay left from an earlier start would begin listening too.
    start.Kill();
    if (timeToStartTrigger > 0) start = After(this, timeToStartTrigger, Clock::Real, [this] { StartTrigger(); });
    else StartTrigger();
}

void LatchedCondition::StopCondition() {
    stopped = true;
    Listen(false);
}

void LatchedCondition::OnHeard() {
    raised = true;
    Complete();
}

/*
 * Hands each rule its list of calls in OnCreate, which starts its counting.
 */
#include "game/core/gates/RulesManager.h"
#include "game/core/gates/RuleConfiguration.h"

REGISTER(RulesManager);

void RulesManager::OnCreate() {
    for (auto& [action, rule] : rules) rule->StartRule(action);
}

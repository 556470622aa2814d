// Starts the rules of a scene, each a RuleConfiguration, and holds the calls that each one makes.
#pragma once
#include "engine/object/Component.h"

class RuleConfiguration;

struct RuleAactions {
    std::vector<Call> Action;
    Needed<RuleConfiguration> Rule;
    FIELDS(RuleAactions, NoBase, Action, Rule)
};

class RulesManager : public Component {
public:
    std::vector<RuleAactions> rules;
    FIELDS(RulesManager, Component, rules)

protected:
    void OnCreate() override;
};

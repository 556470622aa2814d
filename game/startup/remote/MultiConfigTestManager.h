// Experiments: groups of players who get other values. The player's group is a remote value; what a group changes is content:
//   "MultiConfig_Config": {"FewerAds": {"configName": "fewer_ads", "variables": [{"variable": "@SecondsBetweenInterstitials", "value": "900"}]}}
// The group "control" changes nothing.
#pragma once
#include "engine/shared/SharedVariable.h"
#include "engine/object/Component.h"

struct MultiConfig_Variable {
    Ref<SharedVariableBase> variable;
    std::string value;

    void Apply() const;

    FIELDS(MultiConfig_Variable, NoBase, variable, value)
    void FindMistakes(Mistakes&) const;
};

class MultiConfig_Config : public ConfigAsset {
public:
    std::string configName;  // the group's name
    std::vector<MultiConfig_Variable> variables;

    void Apply(const std::string& group) const;

    FIELDS(MultiConfig_Config, ConfigAsset, configName, variables)
};

class MultiConfigTestManager : public Component {
public:
    Needed<SharedString> MultiTestVariable;
    std::vector<Ref<MultiConfig_Config>> configs;  // all with the name of the player's group apply; later ones override earlier ones
    FIELDS(MultiConfigTestManager, Component, MultiTestVariable, configs)
protected:
    void OnEnable() override;
};

// Groups of players who try out other values. The name of the player's group comes from afar; what it changes is content:
//   "MultiConfig_Config": {"FewerAds": {"configName": "fewer_ads", "variables": [{"variable": "@SecondsBetweenInterstitials", "value": "900"}]}}
// For the group "control" all stays as it is.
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
    std::string configName;  // the group's
    std::vector<MultiConfig_Variable> variables;

    void Apply(const std::string& group) const;

    FIELDS(MultiConfig_Config, ConfigAsset, configName, variables)
};

class MultiConfigTestManager : public Component {
public:
    Needed<SharedString> MultiTestVariable;
    std::vector<Ref<MultiConfig_Config>> configs;  // all of the player's group apply, the later ones win
    FIELDS(MultiConfigTestManager, Component, MultiTestVariable, configs)
protected:
    void OnEnable() override;
};

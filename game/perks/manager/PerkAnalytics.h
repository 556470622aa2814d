// Reports which perks players raise, and how they pay for crates.
#pragma once
#include "engine/object/Component.h"

class PerksManagerSO;

class PerkAnalytics : public Component {
public:
    Usual<PerksManagerSO> perksManager{"Perks"};
    FIELDS(PerkAnalytics, Component, perksManager)

protected:
    void OnFirstFrame() override;
};

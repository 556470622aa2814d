// Reports which perks players raise, and how they pay for crates.
#pragma once
#include "engine/object/Component.h"


class PerkAnalytics : public Component {
public:
    FIELDS(PerkAnalytics, Component)

protected:
    void OnFirstFrame() override;
};

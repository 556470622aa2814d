// The boost that doubles the battle's speed.
#pragma once
#include "engine/object/ConfigAsset.h"
#include "engine/shared/Event.h"

class Speed2XBoost : public ConfigAsset {
public:
    Event<Ref<Speed2XBoost>> OnStart, OnCompleted, OnChangePause;

    bool BoostOn() const { return active && !paused; }

    FIELDS(Speed2XBoost, ConfigAsset)

protected:
    bool active = false, paused = false;
};

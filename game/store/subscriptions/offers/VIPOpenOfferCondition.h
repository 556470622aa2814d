// A moment at which the subscriptions are offered to who has none. The VIPOfferConditionManager begins it and hears of it.
#pragma once
#include "engine/object/ConfigAsset.h"
#include "game/core/events/KV_ObserverEvent.h"
#include "game/core/library/KV_Time.h"
#include "game/core/time/Period.h"

class VIPOpenOfferCondition : public ConfigAsset {
public:
    bool checkUpdate = false;  // it is asked every two seconds

    KV_ObserverEvent<> OnTriggerCondition;

    virtual void Initialize() = 0;
    virtual bool CheckCondition() = 0;
    virtual void DoAction() = 0;

    FIELDS(VIPOpenOfferCondition, ConfigAsset, checkUpdate)

protected:
    void OnDisable() override { OnTriggerCondition.Reset(); }
    bool IsVip() const;
    static Period GetRest(const char* key, const KV_Time& cooldown);  // in which it offers nothing
};

// Base of the conditions under which the subscriptions are offered to players without one. VIPOfferConditionManager runs them.
#pragma once
#include "engine/object/ConfigAsset.h"
#include "game/core/events/KV_ObserverEvent.h"
#include "game/core/library/KV_Time.h"
#include "game/core/time/Period.h"

class VIPOpenOfferCondition : public ConfigAsset {
public:
    bool checkUpdate = false;  // checked every two seconds, not only by its own events

    KV_ObserverEvent<> OnTriggerCondition;

    virtual void Initialize() = 0;      // begins to listen, and may offer at once
    virtual bool CheckCondition() = 0;  // whether the subscriptions should be offered now
    virtual void DoAction() = 0;        // offers them: raises OnTriggerCondition

    FIELDS(VIPOpenOfferCondition, ConfigAsset, checkUpdate)

protected:
    void OnDisable() override { OnTriggerCondition.Reset(); }
    bool IsVip() const;
    static Period GetRest(const char* key, const KV_Time& cooldown);  // the pause during which it offers nothing
};

// What flies out of a building when it is gathered. It is only seen: the wallet has the amount already. The camp has wallets of its
// own, and so events of its own.
#pragma once
#include "game/core/economy/KV_DropSpawnData.h"

enum class Currency;

class CampResourceDrop : public ConfigAsset {
public:
    Ref<KV_DropSpawnDataEvent> MoneyDropEvent, IngotDropEvent, CouponDropEvent, FoodDropEvent, MaterialDropEvent, LabDropEvent, CampXPDropEvent;
    Ref<KV_PoolObject> MoneyObject, IngotsObject, CouponObject, FoodObject, MaterialObject, LabObject, CampXPObject;

    void Drop(Currency, Vector3 position) const;
    void DropExperience(float amount, Vector3 position) const;

    FIELDS(CampResourceDrop, ConfigAsset, MoneyDropEvent, MoneyObject, IngotDropEvent, IngotsObject, CouponDropEvent, CouponObject, FoodDropEvent,
           FoodObject, MaterialDropEvent, MaterialObject, LabDropEvent, LabObject, CampXPDropEvent, CampXPObject)

private:
    static void Spawn(const Ref<KV_DropSpawnDataEvent>&, const Ref<KV_PoolObject>&, Vector3 position);
};

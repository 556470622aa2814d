#include "game/camp/scene/CampResourceDrop.h"
#include "engine/data/Registry.h"
#include "game/core/pools/KV_PoolObject.h"
#include "game/economy/types.h"

REGISTER(CampResourceDrop);

void CampResourceDrop::Spawn(const Ref<KV_DropSpawnDataEvent>& event, const Ref<KV_PoolObject>& pool, Vector3 position, float value) {
    constexpr int count = 5;
    if (!event || !pool) return;
    for (int i = 0; i < count; ++i) event->Raise({pool, position, value / count});
}

void CampResourceDrop::Drop(Currency currency, Vector3 position) const {
    switch (currency) {
    case Currency::Ingot: return Spawn(IngotDropEvent, IngotsObject, position, 0);
    case Currency::Coupon: return Spawn(CouponDropEvent, CouponObject, position, 0);
    case Currency::Food: return Spawn(FoodDropEvent, FoodObject, position, 0);
    case Currency::Material: return Spawn(MaterialDropEvent, MaterialObject, position, 0);
    case Currency::Lab: return Spawn(LabDropEvent, LabObject, position, 0);
    default: Spawn(MoneyDropEvent, MoneyObject, position, 0);
    }
}

void CampResourceDrop::DropExperience(float amount, Vector3 position) const { Spawn(CampXPDropEvent, CampXPObject, position, amount); }

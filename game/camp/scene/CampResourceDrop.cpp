/*
 * Maps a currency to its event and its pool of icons, then raises the event with both pool and
 * position.
 */
#include "game/camp/scene/CampResourceDrop.h"
#include "engine/data/Registry.h"
#include "game/core/pools/KV_PoolObject.h"
#include "game/economy/types.h"

REGISTER(CampResourceDrop);

void CampResourceDrop::Spawn(const Ref<KV_DropSpawnDataEvent>& event, const Ref<KV_PoolObject>& pool, Vector3 position) {
    // The number of icons is fixed and doesn't reflect the amount gathered, which Drop isn't
    // given.
    constexpr int count = 5;
    // A currency whose event or pool isn't set just drops nothing.
    if (!event || !pool) return;
    for (int i = 0; i < count; ++i) event->Raise({pool, position});
}

void CampResourceDrop::Drop(Currency currency, Vector3 position) const {
    switch (currency) {
    case Currency::Ingot: return Spawn(campDropIngots, ingotDrops, position);
    case Currency::Coupon: return Spawn(campDropCoupons, couponDrops, position);
    case Currency::Food: return Spawn(campDropFood, foodDrops, position);
    case Currency::Material: return Spawn(campDropMaterial, materialDrops, position);
    case Currency::Lab: return Spawn(campDropLab, labDrops, position);
    // A currency without a case above flies as money.
    default: Spawn(campDropMoney, moneyDrops, position);
    }
}

/// Drops a single star, which shows the amount and can be read while it flies.
void CampResourceDrop::DropExperience(float amount, Vector3 position) const {
    if (campDropExperience && experienceDrops) campDropExperience->Raise({experienceDrops, position, amount});
}

// The icons that fly out of a building when it is gathered. They are only an effect: the wallet has the amount already. The camp's
// screen has wallet displays of its own, and so events of its own.
#pragma once
#include "game/core/economy/KV_DropSpawnData.h"

enum class Currency;

class CampResourceDrop : public ConfigAsset {
public:
    Usual<KV_DropSpawnDataEvent> campDropMoney, campDropIngots, campDropCoupons, campDropFood, campDropMaterial, campDropLab, campDropExperience;
    Usual<KV_PoolObject> moneyDrops, ingotDrops, couponDrops, foodDrops, materialDrops, labDrops, experienceDrops;

    void Drop(Currency, Vector3 position) const;
    void DropExperience(float amount, Vector3 position) const;

    FIELDS(CampResourceDrop, ConfigAsset, campDropMoney, moneyDrops, campDropIngots, ingotDrops, campDropCoupons, couponDrops, campDropFood,
           foodDrops, campDropMaterial, materialDrops, campDropLab, labDrops, campDropExperience, experienceDrops)

private:
    static void Spawn(const Ref<KV_DropSpawnDataEvent>&, const Ref<KV_PoolObject>&, Vector3 position);
};

// The cards of each weapon that the player holds. The first one makes a weapon his; more of them raise its level.
#pragma once
#include "engine/shared/SharedList.h"
#include "game/core/events/KV_ObserverEvent.h"
#include "game/core/library/KV_Dictionary.h"
#include "game/core/pools/Singleton.h"
#include "game/economy/types.h"
#include "game/hero/types.h"

class KV_SaveGroup;

class EquipmentsManager : public Singleton<EquipmentsManager> {
public:
    Usual<KV_SaveGroup> weaponsSave;

    static KV_ObserverEvent<WeaponSet>& OnAddCards();
    static KV_ObserverEvent<WeaponSet, int>& OnRemoveCards();

    static int GetAmountCards(WeaponSet);
    static std::string GetCardsText(WeaponSet);  // "3/10": of those that its next level costs
    static float GetCardsShare(WeaponSet);       // the same as a bar shows it, up to 1
    static bool HaveWeapon(WeaponSet);
    static void AddCards(WeaponSet, int amount);
    static Rarity AddCards(const std::vector<WeaponSet>&);  // one of each; the highest rarity among them
    static void RemoveCards(WeaponSet, int amount);  // nothing when there are fewer
    static std::vector<WeaponSet> GetRandomRarityCards(Rarity, int amount);

    FIELDS(EquipmentsManager, Component, weaponsSave)

protected:
    void OnCreate() override;
    int GetOrder() const override { return -40; }

private:
    struct Events;
    void Save();
    void Take(const std::vector<WeaponSet>&, int amountOfEach);
    KV_Dictionary<WeaponSet, int> weaponCards;
};

// The weapon cards that the player has. The first card of a weapon unlocks it; further ones pay for its next levels.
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
    static std::string GetCardsText(WeaponSet);  // "3/10": the cards that the player has, and how many the next level costs
    static float GetCardsShare(WeaponSet);       // the same as a share for a bar, up to 1
    static bool HaveWeapon(WeaponSet);
    static void AddCards(WeaponSet, int amount);
    static Rarity AddCards(const std::vector<WeaponSet>&);  // one of each; returns the highest rarity among them
    static void RemoveCards(WeaponSet, int amount);  // does nothing when there are fewer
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

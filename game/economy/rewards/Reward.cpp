#include "game/economy/rewards/Reward.h"
#include "engine/data/Registry.h"
#include "engine/system/Log.h"
#include "game/allies/types.h"
#include "game/core/economy/KV_Currency.h"
#include "game/core/registry/GameBoxHelper.h"
#include "game/economy/supplies/SupplyDropConfiguration.h"
#include "game/economy/supplies/SupplyManager.h"
#include "game/hero/weapons/EquipmentsManager.h"

void ValueIo<Reward>::Read(Reward& reward, const JsonValue& from, Reader& reader) {
    reader.ReadFields(&reward, FieldsOf(reward), "Reward", from);
}
void ValueIo<Reward>::Write(const Reward& reward, JsonWriter& to, const Names& names) {
    WriteFields(&reward, FieldsOf(const_cast<Reward&>(reward)), to, names);
}

/// One card each; the screen that listens shows them.
static void GiveWeapons(const std::vector<WeaponSet>& weapons, const Ref<SharedEvent<SupplyDropData>>& show) {
    for (WeaponSet weapon : weapons) EquipmentsManager::AddCards(weapon, 1);
    RaiseIfSet(show, SupplyDropData{weapons});
}

void Reward::CollectReward(bool drop, int amountDrop, Vector3 position) const {
    switch (RewardType) {
        case ::RewardType::Currency: {
            auto wallet = GameBoxHelper::GetCurrency(Currency);
            wallet->Earn(Amount);
            for (int i = 0; drop && i < amountDrop; ++i) wallet->SpawnDrop(0, position);  // the wallet has it all already
            return;
        }
        case ::RewardType::Supply:
            if (drop && amountDrop > 0) GameBoxHelper::DropSupply(amountDrop, position);
            return SupplyManager::ReceiveSupplyRewards(int(Amount));
        case ::RewardType::WeaponCard: return EquipmentsManager::AddCards(Weapon, int(Amount));
        case ::RewardType::RandonWeapons: return GiveWeapons(dropConfiguration->OpenSupply(int(Amount)), showUISupply);
        case ::RewardType::RandomWeaponsByRarity: return GiveWeapons(EquipmentsManager::GetRandomRarityCards(CardRarity, int(Amount)), showUISupply);
        case ::RewardType::None: return;
        case ::RewardType::ImproveStats: return Log::Warning("Do not exist anymore!");
        default: Log::Error("[Reward] nothing grants a {} yet", EnumName(RewardType));
    }
}

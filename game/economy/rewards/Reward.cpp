#include "game/economy/rewards/Reward.h"
#include "engine/data/Registry.h"
#include "engine/system/Log.h"
#include "game/allies/types.h"
#include "game/core/economy/KV_Currency.h"
#include "game/core/registry/GameBoxHelper.h"
#include "game/hero/types.h"

void ValueIo<Reward>::Read(Reward& reward, const JsonValue& from, Reader& reader) {
    reader.ReadFields(&reward, FieldsOf(reward), "Reward", from);
}
void ValueIo<Reward>::Write(const Reward& reward, JsonWriter& to, const Names& names) {
    WriteFields(&reward, FieldsOf(const_cast<Reward&>(reward)), to, names);
}

void Reward::CollectReward(bool drop, int amountDrop, Vector3 position) const {
    switch (RewardType) {
        case ::RewardType::Currency: {
            auto wallet = GameBoxHelper::GetCurrency(Currency);
            wallet->Earn(Amount);
            for (int i = 0; drop && i < amountDrop; ++i) wallet->SpawnDrop(0, position);  // the wallet has it all already
            return;
        }
        case ::RewardType::None: return;
        case ::RewardType::ImproveStats: return Log::Warning("Do not exist anymore!");
        default: Log::Error("[Reward] nothing grants a {} yet", EnumName(RewardType));
    }
}

// One step of the perseverance ladder: an amount of a currency that is free, costs a video or a coupon, or is sold for money.
#pragma once
#include "engine/object/ConfigAsset.h"
#include "game/ads/types.h"
#include "game/economy/Reward.h"

class IAPItemData;
class SceneObject;

class PerseveranceSteps : public ConfigAsset {
public:
    enum class ActionType { FreeClaim, RV, IAP };

    ::Currency Currency = ::Currency::Ingot;
    float Amount = 0;
    int DropAmount = 5;  // how many drops are seen flying
    ActionType Action = ActionType::FreeClaim;
    ::RewardRequest RewardRequest{};
    Ref<IAPItemData> IAPItem;

    Reward GetReward() const { return {.Currency = Currency, .Amount = Amount}; }
    /// The drops fly from the target, if there is one.
    void ReceiveReward(const Ref<SceneObject>& target, bool byCoupon) const;

    void FindMistakes(Mistakes& mistakes) const { if (Action != ActionType::IAP && Amount <= 0) mistakes.Add("Amount", "it gives nothing"); }
    FIELDS(PerseveranceSteps, ConfigAsset, Currency, Amount, DropAmount, Action, RewardRequest, IAPItem)
};
NAMES(PerseveranceSteps::ActionType, FreeClaim, RV, IAP)

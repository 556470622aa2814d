#include "game/progression/ladder/PerseveranceSteps.h"
#include "engine/data/Registry.h"
#include "engine/object/SceneObject.h"
#include "game/ads/rewards/CouponOrVideo.h"
#include "game/core/economy/KV_Currency.h"
#include "game/core/library/Utility.h"
#include "game/economy/rewards/Worth.h"
#include "game/facade/GameBoxHelper.h"

REGISTER(PerseveranceSteps);

void PerseveranceSteps::ReceiveReward(const Ref<SceneObject>& target, bool byCoupon) const {
    using Offer = CouponOrVideo::Offer;
    Offer paidWith = byCoupon ? Offer::Coupons : Action == ActionType::RV ? Offer::Video : Offer::Free;
    const char* reason = Action == ActionType::IAP ? "purchase" : CouponOrVideo::GetReason(paidWith);
    auto wallet = GameBoxHelper::GetCurrency(Currency);
    double amount = Worth::Today(Currency, Amount);
    wallet->Earn(amount);
    GameBoxHelper::SendInfoEarn(Currency, amount, "perseverance_popup", Utility::ToSnakeCase(name), reason);
    for (int i = 0; target && i < DropAmount; ++i) wallet->SpawnDrop(0, target->GetPosition());
}

/*
 * Pays one step's reward and reports the income with its reason. It doesn't check whose turn it
 * is: the manager does that before calling.
 */
#include "game/progression/ladder/PerseveranceSteps.h"
#include "engine/data/Registry.h"
#include "engine/object/SceneObject.h"
#include "game/ads/rewards/CouponOrVideo.h"
#include "game/core/library/Utility.h"
#include "game/facade/GameBoxHelper.h"

REGISTER(PerseveranceSteps);

void PerseveranceSteps::ReceiveReward(const Ref<SceneObject>& target, bool byCoupon) const {
    using Offer = CouponOrVideo::Offer;
    // A coupon outranks the step's action, so a video step paid by coupon is reported as a coupon.
    Offer paidWith = byCoupon ? Offer::Coupons : Action == ActionType::RV ? Offer::Video : Offer::Free;
    const char* reason = Action == ActionType::IAP ? "purchase" : CouponOrVideo::GetReason(paidWith);
    GetReward().CollectReward(target ? DropAmount : 0, target ? target->GetPosition() : Vector3{0});
    GameBoxHelper::SendInfoEarn(GetReward(), "perseverance_popup", Utility::ToSnakeCase(name), reason);
}

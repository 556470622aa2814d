#include "game/economy/rewards/OwedAward.h"

bool OwedAward::Multiply(double to, CouponOrVideo::Offer paidWith) {
    if (to <= factor || !pay({plain * (to - factor), factor, to, paidWith, isOpen})) return false;
    factor = to;
    return true;
}

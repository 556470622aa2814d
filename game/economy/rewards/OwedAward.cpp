#include "game/economy/rewards/OwedAward.h"

bool OwedAward::Multiply(double to, CouponOrVideo::Offer paidWith) {
    if (!PayMore(to - offered, paidWith)) return false;
    offered = to;
    return true;
}

bool OwedAward::PayMore(double times, CouponOrVideo::Offer paidWith) {
    if (times <= 0 || !pay({plain * times, factor, factor + times, paidWith, isOpen})) return false;
    factor += times;
    return true;
}

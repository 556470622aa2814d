/*
 * Pays an award step by step and tracks how much of it the wallet panels still hide.
 */
#include "game/economy/rewards/OwedAward.h"
#include "game/core/economy/CoinsToCome.h"

bool OwedAward::Multiply(double to, CouponOrVideo::Offer paidWith) {
    // Only the difference is paid: after Multiply(1), Multiply(5) pays 4 times the plain amount,
    // and a second Multiply(5) pays nothing and returns false.
    if (!PayMore(to - offered, paidWith)) return false;
    offered = to;
    return true;
}

bool OwedAward::PayMore(double times, CouponOrVideo::Offer paidWith) {
    double before = purse ? purse->Value() : 0;
    if (times <= 0 || !pay({plain * times, factor, factor + times, paidWith, isOpen})) return false;
    factor += times;
    if (!purse || !isOpen) return true;
    double more = purse->Value() - before;
    CoinsToCome::Add(*purse, more);
    unseen += more;
    return true;
}

void OwedAward::Close() {
    isOpen = false;
    if (double shown = std::exchange(unseen, 0); purse) CoinsToCome::Add(*purse, -shown);
}

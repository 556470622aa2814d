// An award that may still be multiplied: of a won level or challenge, out of a crate, for a time away. The manager that pays it owns it;
// panels only show it, and whatever may come late, such as a video, holds it, too. Each factor is paid once, and for this award, however
// many fingers, videos and purchases arrive. In whatever order they come, they add up: ×5 for a video and ×5 that were bought make ×9.
//
//   award = std::make_shared<OwedAward>(20, [](const OwedAward::Step& step) { wallet->Earn(step.amount); return true; });
//   award->Multiply(1);                                              // 20
//   offer.Take([award = award] { return award->Multiply(5); });      // 80 more
//   award->AddBought(5);                                             // and 80 more
#pragma once
#include "game/ads/rewards/CouponOrVideo.h"

class KV_Currency;

class OwedAward {
public:
    struct Step {
        double amount, from, to;            // the factors between which it lies
        CouponOrVideo::Offer paidWith;
        bool isShown;                       // a panel lets coins fly for it
    };
    using Pay = std::function<bool(const Step&)>;  // false if it can't, as with a full disk

    OwedAward(double plain, Pay pay, double factor = 0) : plain(plain), factor(factor), pay(std::move(pay)) {}

    /// What is paid while it is open is his, but the purse shows it only when coins fly afterwards: else claiming would change nothing.
    void HideFrom(const Ref<KV_Currency>& to) { purse = to; }

    /// The first payment, in one step, with a factor that was bought before.
    bool Begin(double bought) { return PayMore(bought, CouponOrVideo::Offer::Free) && (offered = 1); }
    /// Pays what is missing for it to count so often, without what was bought. False if there is nothing left to gain.
    bool Multiply(double to, CouponOrVideo::Offer paidWith = CouponOrVideo::Offer::Free);
    /// A factor that was bought for real money: each counts.
    bool AddBought(double times) { return PayMore(times - 1, CouponOrVideo::Offer::Free); }
    double GetPlain() const { return plain; }
    double GetFactor() const { return factor; }  // paid so far
    double GetPaid() const { return plain * factor; }
    bool IsMultiplied() const { return factor > 1; }

    /// While it is open, factors are offered. One that was paid for before still comes afterwards.
    bool IsOpen() const { return isOpen; }
    void Close();

private:
    bool PayMore(double times, CouponOrVideo::Offer paidWith);

    double plain, factor;
    double offered = factor;  // the part of it that wasn't bought
    Pay pay;
    bool isOpen = true;
    Ref<KV_Currency> purse;
    double unseen = 0;  // of what it has
};

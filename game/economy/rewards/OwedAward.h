// An award that can still be multiplied after it was won: by a level or a challenge, out of a crate, or for the time away. The
// manager that pays it owns it. Panels only show it; callbacks that may come late, such as a video's, hold it, too. Each factor
// is paid once, however many taps, videos and purchases arrive. Factors add up in any order: ×5 for a video and ×5 that was
// bought make ×9.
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
        double amount, from, to;            // what to pay now, and the award's factor before and after it
        CouponOrVideo::Offer paidWith;
        bool isShown;                       // a panel will let coins fly for it
    };
    using Pay = std::function<bool(const Step&)>;  // returns false if it can't pay, such as with a full disk

    OwedAward(double plain, Pay pay, double factor = 0) : plain(plain), factor(factor), pay(std::move(pay)) {}

    /// Lets wallet panels show what is paid while the award is open only after Close(), when coins fly: else claiming would
    /// change nothing on the screen. The wallet itself has the amount at once.
    void HideFrom(const Ref<KV_Currency>& to) { purse = to; }

    /// Makes the first payment, with a factor that the player had bought before, as a single step.
    bool Begin(double bought) { return PayMore(bought, CouponOrVideo::Offer::Free) && (offered = 1); }
    /// Pays what is missing for the award to count "to" times, apart from bought factors. False if there is nothing left to gain.
    bool Multiply(double to, CouponOrVideo::Offer paidWith = CouponOrVideo::Offer::Free);
    /// Adds a factor that was bought for real money. Each such purchase counts.
    bool AddBought(double times) { return PayMore(times - 1, CouponOrVideo::Offer::Free); }
    double GetPlain() const { return plain; }
    double GetFactor() const { return factor; }  // how many times the plain amount has been paid
    double GetPaid() const { return plain * factor; }
    bool IsMultiplied() const { return factor > 1; }

    /// While the award is open, factors are offered. One that was paid for before Close() still counts after it.
    bool IsOpen() const { return isOpen; }
    void Close();

private:
    bool PayMore(double times, CouponOrVideo::Offer paidWith);

    double plain, factor;
    double offered = factor;  // the part of the factor that wasn't bought
    Pay pay;
    bool isOpen = true;
    Ref<KV_Currency> purse;
    double unseen = 0;  // part of the purse's amount that panels don't show yet
};

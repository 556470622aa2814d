/*
 * Runs a wall of offers as a loop of prompts, and keeps what they earn until it is reported. Show
 * starts Run without waiting for it; OfferOne then puts up one offer at a time until the day's are
 * used up or the player closes the wall. The number tells showings apart, so a Run that wakes
 * after its wall was cancelled and another one shown doesn't close the new one.
 */
#include "engine/services/Offerwall.h"
#include "engine/data/Content.h"
#include "engine/services/Ads.h"
#include "engine/services/Prompts.h"
#include "engine/text/Texts.h"
#include "engine/time/Time.h"

REGISTER(OfferwallSettings);

static const OfferwallSettings& GetSettings() {
    auto all = Statics<Content>().All<OfferwallSettings>();
    return all.empty() ? Statics<OfferwallSettings>() : *all.front();
}

bool Offerwall::Show(const std::function<void()>& opened, std::function<void()> whenCancelled) {
    if (isShown) return false;
    isShown = true;
    ++number;
    cancelled = std::move(whenCancelled);
    try {
        if (opened) opened();
    } catch (...) {
        isShown = false;
        throw;
    }
    Run();
    return true;
}

Task<> Offerwall::Run() {
    int mine = number;
    try {
        co_await Services::Reply("offerwall.show");
        while (isShown && mine == number && co_await OfferOne()) {}
    } catch (const ServiceFailure&) {
        if (mine == number) Cancel();
    }
    // The exchange gives false if Cancel has already ended this showing, so OnClosed and the
    // cancelled callback never both come for it.
    if (mine != number || !std::exchange(isShown, false)) co_return;
    OnClosed.Raise();
}

// ---- offers

/// A clock that was turned back brings no new ones.
int Offerwall::CountOffers() {
    std::int64_t today = Time::DeviceNow().ticks / TimeSpan::FromDays(1).ticks;
    if (today > kept.day) kept.day = today, kept.taken = 0;
    // With 2 a day and 1 taken, 1 is left. If the settings allow fewer than were already taken,
    // the result is 0, not negative.
    return std::max(0, GetSettings().offersADay - kept.taken);
}

Task<bool> Offerwall::OfferOne() {
    int left = CountOffers();
    if (left == 0) {
        co_await ServicePrompts::Ask({"services.Offers", "services.NoOffers", {"services.Close"}});
        co_return false;
    }
    std::string about = LocalizedString{"services.OffersText"}.Get(GetSettings().ingots, left);
    if (co_await ServicePrompts::Ask({"services.Offers", about, {"services.Look", "services.Close"}}) != 0) co_return false;
    if (co_await Statics<AdMediation>().WatchPoster(GetSettings().lookSeconds)) Earn();
    co_return true;
}

void Offerwall::Earn() {
    ++kept.taken;
    kept.revenue += GetSettings().revenue, kept.ingots += GetSettings().ingots;
    Services::Keep("offerwall", kept);
}

void Offerwall::Cancel() {
    if (!std::exchange(isShown, false)) return;
    // Emptied before the call, so it runs once at most, and may itself call Show, which stores a
    // new one.
    if (auto tell = std::exchange(cancelled, nullptr)) tell();
}

Task<> Offerwall::QueryEarnings() {
    co_await Services::Reply("offerwall.earnings");
    OfferwallReport report{kept.revenue, kept.ingots};
    if (report.ingots == 0) co_return;
    OnReport.Raise(report);
    // Subtracts what was told instead of setting zero, so anything earned while the event was
    // raised stays for the next report.
    kept.revenue -= report.revenue, kept.ingots -= report.ingots;
    Services::Keep("offerwall", kept);
}

Task<> RewardCenter::Initialize() {
    co_await Services::Reply("rewardCenter.initialize");
    isReady = true;
}

/*
 * Loads ads by unit, shows them as timed posters and raises the events of each. A load marks its
 * unit as ready, and a show uses that mark up, so each show needs a load before it. Banners take
 * another path: they stay in a list, get a poster when their load succeeds, and are paid when they
 * are both loaded and visible. Requests suspend, so state can change during any of them; banners
 * are looked up again afterwards.
 */
#include "engine/services/Ads.h"
#include "engine/data/Content.h"
#include "engine/services/Consent.h"
#include "engine/services/Prompts.h"
#include "engine/time/Time.h"

REGISTER(AdPosters);

// The first poster asset of the content is used, or a default object without posters if there is
// none.
static const AdPosters& GetAdPosters() {
    auto all = Statics<Content>().All<AdPosters>();
    return all.empty() ? Statics<AdPosters>() : *all.front();
}

/// The next poster. Where a run begins depends on the time, so that a player who plays often and briefly doesn't always see the same.
AdPoster AdMediation::TakePoster() {
    auto& posters = GetAdPosters().posters;
    // 0 means that no run has begun. The start moves on by one every 7 minutes: with 4 posters,
    // period 1001 begins at poster 1 and period 1002 at poster 2.
    if (shownPosters == 0) shownPosters = std::size_t(Time::DeviceNow().ticks / TimeSpan::FromMinutes(7).ticks);
    auto suits = [&](const AdPoster& one) { return !Statics<ConsentService>().AllowsSuitedAds() || !disliked.contains(one.title.key); };
    // Goes round once at most. Skipped posters advance the counter as well, so the next call goes
    // on behind the one returned.
    for (std::size_t tries = 0; tries < posters.size(); ++tries)
        if (auto& poster = posters[shownPosters++ % posters.size()]; suits(poster)) return poster;
    // With every poster disliked, the next in turn is shown all the same; with no posters, an
    // empty one.
    return posters.empty() ? AdPoster() : posters[shownPosters++ % posters.size()];
}

Task<bool> AdMediation::WatchPoster(float seconds) {
    AdPoster poster = TakePoster();
    ServicePrompt prompt{poster.title.key, poster.text.key, {"services.Close"}, seconds, poster.icon, poster.figure, poster.ground, PromptKind::Ad};
    isOnScreen = true;
    // Only a prompt whose time ran out counts as seen. Any other answer puts the poster among the
    // disliked.
    bool isSeen = co_await ServicePrompts::Ask(prompt) == ServicePrompts::ranOut;
    isOnScreen = false;
    if (!isSeen) disliked.insert(poster.title.key);
    co_return isSeen;
}

Task<bool> AdMediation::Watch() {
    bool isSeen = co_await WatchPoster(GetAdPosters().watchSeconds);
    try {
        co_await Services::Reply("ads.watch");
    } catch (const ServiceFailure&) {
        isSeen = false;
    }
    co_return isSeen;
}

Task<> AdMediation::Initialize() {
    co_await Services::Reply("ads.initialize");
    // A repeated call still waits for its reply, but OnInitialized is raised once.
    if (std::exchange(isInitialized, true)) co_return;
    OnInitialized.Raise();
}

Task<> AdMediation::Load(AdCallbacks& callbacks, std::string unit, std::string format) {
    std::string failure;
    try {
        co_await Services::Reply("ads.load");
    } catch (const ServiceFailure& error) {
        failure = error.what();
    }
    // An empty text stands for success.
    if (!failure.empty()) {
        callbacks.LoadFailed.Raise(unit, failure);
        co_return;
    }
    ready[unit] = format;
    ServicePrompts::Prepare();
    auto record = std::make_shared<AdRecord>(AdRecord{.unit = unit, .format = format, .revenue = GetAdPosters().revenue});
    // The banner may have been destroyed during the request. For units that aren't banners nothing
    // is found.
    if (auto* banner = FindBanner(unit)) {
        banner->poster = TakePoster();
        banner->record = record;
        // A new ad may be paid again, even if the banner's previous one was.
        banner->isPaid = false;
    }
    callbacks.Loaded.Raise(unit, record);
    // Looks the banner up anew, because a Loaded handler may have changed the list.
    PayBanner(unit);
}

/// Shows an ad, and raises its events: Displayed, RevenuePaid, RewardReceived if it was watched to its end, and Hidden.
Task<> AdMediation::Show(AdCallbacks& callbacks, std::string unit, std::string placement) {
    // Must come before the erase below, which removes the format that is copied here.
    auto record = std::make_shared<AdRecord>(
        AdRecord{.unit = unit, .placement = placement, .format = ready[unit], .revenue = GetAdPosters().revenue});
    ready.erase(unit);
    std::string failure;
    int number = ++begunShows;
    try {
        co_await Services::Reply("ads.show");
    } catch (const ServiceFailure& error) {
        failure = error.what();
    }
    // If shows 1 and 2 wait for their reply when Withdraw is called, both end here without an
    // event, while show 3 goes on. The withdrawn units have to be loaded again.
    if (number <= withdrawnShows) co_return;
    if (!failure.empty()) {
        callbacks.DisplayFailed.Raise(unit, failure, record);
        co_return;
    }
    callbacks.Displayed.Raise(unit, record);
    callbacks.RevenuePaid.Raise(unit, record);
    shown = record;
    bool isWatched = co_await Watch();
    shown = nullptr;
    // The address tells the kinds apart: an interstitial watched to its end gives no reward.
    if (isWatched && &callbacks == &Rewarded) callbacks.RewardReceived.Raise(unit, record);
    callbacks.Hidden.Raise(unit, record);
}

void AdMediation::Click() {
    // A covering ad takes the touch before any banner. Without one, the first visible banner gets
    // it, if it has an ad.
    if (shown) return (shown->format == "INTER" ? Interstitial : Rewarded).Clicked.Raise(shown->unit, shown);
    auto banner = std::ranges::find(banners, true, &BannerOnScreen::isVisible);
    if (banner != banners.end() && banner->record) Banner.Clicked.Raise(banner->unit, banner->record);
}

// ---- banners ----

AdMediation::BannerOnScreen* AdMediation::FindBanner(const std::string& unit) {
    auto found = std::ranges::find(banners, unit, &BannerOnScreen::unit);
    return found == banners.end() ? nullptr : &*found;
}
void AdMediation::CreateBanner(const std::string& unit, AdBannerPosition position) {
    // A second call for the same unit changes nothing, not even the position. A new banner is
    // hidden, black and without an ad.
    if (!FindBanner(unit)) banners.push_back({unit, position, Color{0, 0, 0, 1}, false, {}});
}
/// Repeats the request until the banner has an ad.
Task<> AdMediation::LoadBanner(std::string unit) {
    constexpr double rest = 30;  // seconds
    for (;;) {
        co_await Load(Banner, unit, "BANNER");
        auto* banner = FindBanner(unit);
        // Ends when the banner was destroyed or has an ad, which may be one from an earlier load.
        // Otherwise the next request follows 30 seconds later.
        if (!banner || banner->record) co_return;
        co_await RealSeconds{rest};
    }
}
void AdMediation::SetBannerBackground(const std::string& unit, Color color) {
    if (auto* banner = FindBanner(unit)) banner->background = color;
}
void AdMediation::ShowBanner(const std::string& unit) {
    if (auto* banner = FindBanner(unit)) banner->isVisible = true;
    PayBanner(unit);
}
/// Raises RevenuePaid, once for each ad, as soon as the banner is loaded and visible.
void AdMediation::PayBanner(const std::string& unit) {
    auto* banner = FindBanner(unit);
    // Load and ShowBanner both come here, and the later of the two raises the event. The exchange
    // stands last so that a hidden or empty banner isn't marked as paid. Hiding and showing the
    // same ad doesn't pay twice.
    if (banner && banner->isVisible && banner->record && !std::exchange(banner->isPaid, true)) Banner.RevenuePaid.Raise(unit, banner->record);
}
void AdMediation::HideBanner(const std::string& unit) {
    if (auto* banner = FindBanner(unit)) banner->isVisible = false;
}
void AdMediation::DestroyBanner(const std::string& unit) { std::erase_if(banners, [&](auto& one) { return one.unit == unit; }); }

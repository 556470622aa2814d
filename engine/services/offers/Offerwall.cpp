#include "engine/services/offers/Offerwall.h"
#include "engine/data/Content.h"
#include "engine/prefs/PreferenceFile.h"
#include "engine/services/offers/OfferwallView.h"
#include "engine/system/Log.h"
#include "engine/time/Time.h"

REGISTER(WallOffer);
REGISTER(OfferwallSettings);

static constexpr std::size_t mostRemembered = 12;  // paid offers

static const OfferwallSettings& GetSettings() {
    auto all = Statics<Content>().All<OfferwallSettings>();
    return all.empty() ? Statics<OfferwallSettings>() : *all.front();
}
static std::int64_t GetDay() { return Time::DeviceNow().ticks / TimeSpan::FromDays(1).ticks; }

const WallOffer* OpenOffer::Find() const { return Statics<Content>().Find<WallOffer>(offer); }
std::string OpenOffer::GetTitle() const {
    auto* known = Find();
    return known ? known->title.Get(begun + known->goal) : "";
}

Offerwall::Offerwall() : settings(GetSettings()) {
    Services::Read("offerwall", kept);
    for (auto& offer : settings.offers) Watch(offer);
}

// ---- on the screen

bool Offerwall::Show(const std::function<void()>& opened, std::function<void()> whenCancelled) {
    if (isShown) return false;
    ShowOfferView("OfferwallPage", view);
    isShown = true;
    ++number;
    cancelled = std::move(whenCancelled);
    try {
        if (opened) opened();
    } catch (...) {
        isShown = false;
        throw;
    }
    Fetch();
    return true;
}

Task<> Offerwall::Fetch() {
    int mine = number;
    try {
        co_await Services::Reply("offerwall.show");
        if (mine == number && isShown) Renew();
    } catch (const ServiceFailure&) {
        if (mine == number) Cancel();
    }
}

void Offerwall::Close() {
    if (!std::exchange(isShown, false)) return;
    cancelled = nullptr;
    OnClosed.Raise();
}
void Offerwall::Follow(const WallOffer& offer) {
    Close();
    offer.go.Invoke();
}
void Offerwall::Cancel() {
    if (!std::exchange(isShown, false)) return;
    if (auto tell = std::exchange(cancelled, nullptr)) tell();
}

// ---- the offers

/// The offers of a new day: new ones take the places of those that are done.
std::vector<OpenOffer> Offerwall::GetNext(int& next) const {
    std::vector<OpenOffer> open = kept.open;
    std::erase_if(open, [](auto& one) { return one.IsPaid() || !one.Find(); });
    int level = settings.level ? settings.level->GetValue() : 0;
    for (std::size_t tries = 0; tries < settings.offers.size() && int(open.size()) < settings.openAtOnce; ++tries) {
        auto& offer = settings.offers[std::size_t(next++) % settings.offers.size()];
        if (level < offer->fromLevel || std::ranges::count(open, offer->name, &OpenOffer::offer)) continue;
        open.push_back({.offer = offer->name, .begun = offer->grows ? offer->grows->GetValue() : 0, .day = GetDay()});
    }
    return open;
}

/// A clock that was turned back brings no new ones.
bool Offerwall::IsNewDay() const { return GetDay() > kept.day; }

int Offerwall::CountNew() const {
    int next = kept.next;
    return IsNewDay() ? int(std::ranges::count(GetNext(next), GetDay(), &OpenOffer::day)) : 0;
}

void Offerwall::Renew() {
    CountDays();
    if (IsNewDay()) {
        kept.open = GetNext(kept.next);
        kept.day = GetDay();
        Services::Keep("offerwall", kept);
    }
    OnChange.Raise();
}

void Offerwall::Watch(const Ref<WallOffer>& offer) {
    Handler<> count(&ear, [this, offer] { Count(*offer); });
    for (auto& event : offer->counts) event->RegisterPlain(count);
    if (offer->grows) offer->grows->RegisterChange(count);
}

void Offerwall::Count(const WallOffer& offer) {
    auto one = std::ranges::find(kept.open, offer.name, &OpenOffer::offer);
    if (one == kept.open.end() || one->IsPaid()) return;
    int now = offer.grows ? std::max(one->at, offer.grows->GetValue() - one->begun) : one->at + 1;
    if (now == one->at) return;
    one->at = std::min(now, offer.goal);
    if (one->at == offer.goal) Pay(*one, offer);
    else Services::Keep("offerwall", kept);
    OnChange.Raise();
}

/// Pays the tasks to come back on another day. If the device's clock was once far ahead, moves the saved days back to tomorrow: else the
/// player would wait until then.
void Offerwall::CountDays() {
    if (std::int64_t latest = GetDay() + 1; kept.day > latest) {
        kept.day = latest;
        for (auto& one : kept.open) one.day = std::min(one.day, latest);
        Services::Keep("offerwall", kept);
    }
    for (auto& one : kept.open) {
        auto* offer = one.Find();
        if (!offer || !offer->IsForAnotherDay() || one.IsPaid() || GetDay() <= one.day) continue;
        one.at = offer->goal;
        Pay(one, *offer);
    }
}

void Offerwall::Pay(OpenOffer& one, const WallOffer& offer) {
    one.paidOn = GetDay();
    kept.revenue += offer.revenue;
    kept.ingots += offer.ingots;
    kept.ingotsSoFar += offer.ingots;
    kept.paid.insert(kept.paid.begin(), one);
    if (kept.paid.size() > mostRemembered) kept.paid.pop_back();
    Services::Keep("offerwall", kept);
    QueryEarnings();
}

// ---- what they have earned

/// Saves the next report with its number before any listener gets it. Changes its revenue a little if that equals the last one's, since
/// listeners take two equal ones in a row for the same report.
bool Offerwall::PrepareReport() {
    if (kept.told.number != 0) return Services::Keep("offerwall", kept);
    if (kept.ingots <= 0) return false;
    if (kept.revenue == kept.latestRevenue) kept.revenue += 0.001;
    kept.told = {.revenue = std::exchange(kept.revenue, 0), .ingots = std::exchange(kept.ingots, 0), .number = ++kept.reports};
    kept.latestRevenue = kept.told.revenue;
    return Services::Keep("offerwall", kept);
}

Task<> Offerwall::QueryEarnings() {
    try {
        co_await Services::Reply("offerwall.earnings");
    } catch (const ServiceFailure& failure) {
        Log::Info("The offers' earnings are asked for later: {}", failure.what());
        co_return;
    }
    CountDays();
    while (OnReport.HasHandlers() && PrepareReport()) {
        OnReport.Raise(OfferwallReport(kept.told));
        if (!Statics<PreferenceFile>().IsKeeping()) co_return;  // the listener's progress may be lost: the same report comes again
        kept.told = {};
        Services::Keep("offerwall", kept);
    }
}

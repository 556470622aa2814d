#include "engine/services/Offerwall.h"
#include "engine/data/Content.h"
#include "engine/services/Prompts.h"

REGISTER(OfferwallSettings);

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
    bool hasTakenOffer = false;
    try {
        co_await Services::Reply("offerwall.show");
        hasTakenOffer = co_await ServicePrompts::Ask({"services.Offers", "services.OffersText", {"services.Look", "services.Close"}}) == 0;
    } catch (const ServiceFailure&) {
        Cancel();
    }
    if (!isShown || mine != number) co_return;
    if (hasTakenOffer) {
        auto all = Statics<Content>().All<OfferwallSettings>();
        auto& settings = all.empty() ? Statics<OfferwallSettings>() : *all.front();
        unreported.revenue += settings.revenue, unreported.ingots += settings.ingots;
    }
    isShown = false;
    OnClosed.Raise();
}

void Offerwall::Cancel() {
    if (!std::exchange(isShown, false)) return;
    if (auto tell = std::exchange(cancelled, nullptr)) tell();
}

Task<> Offerwall::QueryEarnings() {
    co_await Services::Reply("offerwall.earnings");
    auto report = std::exchange(unreported, {});
    if (report.ingots != 0) OnReport.Raise(report);
}

Task<> RewardCenter::Initialize() {
    co_await Services::Reply("rewardCenter.initialize");
    isReady = true;
}

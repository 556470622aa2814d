#include "engine/services/Consent.h"
#include "engine/data/Content.h"
#include "engine/services/Prompts.h"

REGISTER(ConsentSettings);

static bool IsConsentRequired() {
    auto all = Statics<Content>().All<ConsentSettings>();
    return !all.empty() && all.front()->isRequired;
}

Task<> ConsentService::UpdateInformation() {
    co_await Services::Reply("consent.information");
    status = !IsConsentRequired() ? ConsentStatus::NotRequired : isGiven ? ConsentStatus::Obtained : ConsentStatus::Required;
}

PrivacyOptionsStatus ConsentService::GetPrivacyOptionsStatus() const {
    if (status == ConsentStatus::Unknown) return PrivacyOptionsStatus::Unknown;
    return IsConsentRequired() ? PrivacyOptionsStatus::Required : PrivacyOptionsStatus::NotRequired;
}

Task<> ConsentService::LoadForm() { co_await Services::Reply("consent.load"); }

Task<> ConsentService::ShowForm() {
    co_await Services::Reply("consent.show");
    co_await ServicePrompts::Ask({"ui.Privacy", "services.PrivacyQuestion", {"services.Yes", "services.No"}});
    isGiven = true;  // an answer, whichever it was
    status = ConsentStatus::Obtained;
    Services::Keep("consent", isGiven);
}

Task<> ConsentService::ShowTerms(std::string product) {
    co_await Services::Reply("consent.terms");
    co_await ServicePrompts::Ask({product, "services.Terms", {"services.Play"}});
}

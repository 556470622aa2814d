/*
 * Tracks whether ads may be requested, as a status that starts as Unknown and is settled by
 * UpdateInformation or by an answered form. Requests go through AskConsentService, which limits
 * the wait and turns a timeout into a ServiceFailure, so that it looks like any other failure of
 * the service. Both forms share AskForChoice, which records the answer; ShowTerms shows the same
 * texts as ShowForm but records nothing.
 */
#include "engine/services/Consent.h"
#include "engine/data/Content.h"
#include "engine/services/Prompts.h"
#include "engine/time/TimeLimit.h"

REGISTER(ConsentSettings);

static const ConsentSettings& GetConsentSettings() {
    auto all = Statics<Content>().All<ConsentSettings>();
    return all.empty() ? Statics<ConsentSettings>() : *all.front();
}

/// Without a player before the screen, as in a headless run, nobody must be asked.
static bool IsConsentRequired() { return GetConsentSettings().isRequired && ServicePrompts::IsPlayerThere(); }

static Task<> AskConsentService(std::string request) {
    try {
        co_await WithTimeLimit(Services::Reply(request), double(GetConsentSettings().answerSeconds), request);
    } catch (const TimedOut& late) {
        throw ServiceFailure(ServiceError::Request, late.what());
    }
}

static Task<int> ShowConsentPrompt(std::string title, std::string text, std::string button) {
    return ServicePrompts::Ask({.title = title, .text = text, .buttons = {button}, .kind = PromptKind::Consent});
}

Task<> ConsentService::UpdateInformation() {
    co_await AskConsentService("consent.information");
    // If consent is required and an answer was read from an earlier run, this gives Obtained
    // without a form. Where it is not required, a kept answer makes no difference.
    status = !IsConsentRequired() ? ConsentStatus::NotRequired : answer.isGiven ? ConsentStatus::Obtained : ConsentStatus::Required;
}

PrivacyOptionsStatus ConsentService::GetPrivacyOptionsStatus() const {
    if (status == ConsentStatus::Unknown) return PrivacyOptionsStatus::Unknown;
    return IsConsentRequired() ? PrivacyOptionsStatus::Required : PrivacyOptionsStatus::NotRequired;
}

Task<> ConsentService::LoadForm() { co_await AskConsentService("consent.load"); }

Task<> ConsentService::AskForChoice(std::string title, std::string text, std::string button) {
    co_await AskConsentService("consent.show");
    // The time limit covers the request above, not the prompt, so the player may take as long as
    // needed to read.
    co_await ShowConsentPrompt(title, text, button);
    answer.isGiven = true;  // whatever the player chose
    status = ConsentStatus::Obtained;
    Services::Keep("consent", answer);
}
Task<> ConsentService::ShowForm() { return AskForChoice("services.Welcome", "services.Terms", "services.Play"); }
Task<> ConsentService::ShowPrivacyOptions() { return AskForChoice("ui.Privacy", "services.PrivacyOptions", "services.Close"); }

Task<> ConsentService::ShowTerms() {
    co_await AskConsentService("consent.terms");
    co_await ShowConsentPrompt("services.Welcome", "services.Terms", "services.Play");
}

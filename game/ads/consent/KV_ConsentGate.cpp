/*
 * Leads the player through consent at the start and reopens the choice from the settings.
 * InitializeConsent asks the service first, then either ends the step or hands over to the terms,
 * which report back through OnRequestNextScene. CompleteProcesses stores the acceptance and lets
 * the start-up go on. Each overlay runs under a ticket of the NativePresentationCoordinator, which
 * has to be completed on success and on failure alike.
 */
#include "game/ads/consent/KV_ConsentGate.h"
#include "engine/prefs/Preferences.h"
#include "engine/services/Consent.h"
#include "engine/system/Log.h"
#include "game/ads/policy/AdsHelper.h"
#include "game/ui/popups/PopupManager.h"

REGISTER(KV_ConsentGate);
REGISTER(KV_TermsAndConditionPopupManager);

using Kind = NativePresentationKind;

static bool HasAcceptedTerms() { return Preferences::Plain().Has(KV_ConsentGate::KEY_TERMSACCEPTED); }

// Called when either component is destroyed, so that the coordinator doesn't keep presentations
// for an owner that is gone. The coordinator may already be missing by then.
static void CancelOverlaysOf(Component& owner) {
    if (auto coordinator = NativePresentationCoordinator::Instance()) coordinator->CancelOwner(&owner);
}

// ---- at the start

Routine KV_ConsentGate::InitializeConsent() {
    auto coordinator = NativePresentationCoordinator::Instance();
    co_await RealSeconds{HasAcceptedTerms() ? 0.3 : double(delayToShowpopup)};
    auto ticket = co_await *coordinator->Require(this, Kind::Consent);
    try {
        co_await AskForConsent(ticket);
    } catch (const ServiceFailure& failure) {
        Log::Info("KV_ConsentGate: {}", failure.what());
    }
    coordinator->Complete(ticket);
    // Asked only after the update above, since the service's status decides which way to go.
    if (TCFuser()) OnRequestNextScene(true);
    else terms->OnRequest_TermsAndConditionPopup();
}

Routine KV_ConsentGate::AskForConsent(NativePresentationCoordinator::TicketRef ticket) {
    auto& service = Statics<ConsentService>();
    co_await service.UpdateInformation();
    // Without a required choice no form is loaded, and the ticket is completed without ever being
    // marked as presented.
    if (service.GetStatus() != ConsentStatus::Required) co_return;
    co_await service.LoadForm();
    // Marked only when the form has loaded, so a failed load never counts as shown.
    NativePresentationCoordinator::Instance()->MarkPresented(ticket);
    co_await service.ShowForm();
}

void KV_ConsentGate::OnRequestNextScene(bool hasAccepted) { StartRoutine(CompleteProcesses(hasAccepted)); }

// Reached from both ways through the start-up. The acceptance is written only once, and
// OnProcessesFinish is invoked with or without it.
Routine KV_ConsentGate::CompleteProcesses(bool hasAccepted) {
    auto coordinator = NativePresentationCoordinator::Instance();
    auto ticket = co_await *coordinator->Require(this, Kind::Consent);  // waits until the game is in the foreground
    if (hasAccepted && !HasAcceptedTerms()) Preferences::Plain().SetInt(KEY_TERMSACCEPTED, 1);
    coordinator->Complete(ticket);
    OnProcessesFinish.Invoke();
}

void KV_ConsentGate::OnDestroy() { CancelOverlaysOf(*this); }

Routine KV_TermsAndConditionPopupManager::ShowTerms() {
    auto coordinator = NativePresentationCoordinator::Instance();
    auto ticket = co_await *coordinator->Require(this, Kind::Terms);
    bool hasAccepted = HasAcceptedTerms();
    // A player who accepted earlier skips the page and goes straight on to the gate. If the page
    // fails, hasAccepted stays false, so nothing is stored but the start-up still continues.
    if (!hasAccepted) try {
        coordinator->MarkPresented(ticket);
        co_await Statics<ConsentService>().ShowTerms();
        hasAccepted = true;
    } catch (const ServiceFailure& failure) {
        Log::Info("KV_ConsentGate: the terms can't be shown: {}", failure.what());
    }
    coordinator->Complete(ticket);
    gate->OnRequestNextScene(hasAccepted);
}

void KV_TermsAndConditionPopupManager::OnDestroy() { CancelOverlaysOf(*this); }

// ---- in the settings

static void OpenPrivacyPage() { Statics<Content>().Find<PopupKeySO>("Privacy")->Show(); }

// Runs on its own after the button's call has returned, so it carries the ticket with it and asks
// the coordinator again at the end.
static Task<> ShowPrivacyOptions(NativePresentationCoordinator::TicketRef ticket) {
    auto coordinator = NativePresentationCoordinator::Instance();
    bool isShown = true;
    try {
        co_await Statics<ConsentService>().ShowPrivacyOptions();
    } catch (const ServiceFailure& failure) {
        Log::Info("KV_ConsentGate: Privacy options error: {}", failure.what());
        isShown = false;
    }
    // If the coordinator no longer lets this ticket close, the rest is left out: neither the ads
    // nor the privacy page are touched.
    if (!coordinator || !coordinator->BeginClosing(ticket)) co_return;
    coordinator->Complete(ticket);
    if (auto ads = AdsHelper::Instance()) ads->InitilizeSDK();  // the player may only now have allowed ads
    // The page replaces options that couldn't be shown, but only while the game is in the
    // foreground.
    if (!isShown && coordinator->IsForeground()) OpenPrivacyPage();
}

void KV_ConsentGate::ButtonPrivacyPressed() {
    auto coordinator = NativePresentationCoordinator::Instance();
    if (!coordinator || !coordinator->CanOpen()) return;
    if (!TCFuser()) return OpenPrivacyPage();
    // The coordinator itself is the owner, as this function is static and has no component.
    // Destroying a gate therefore doesn't cancel these options.
    auto ticket = coordinator->TryBegin(coordinator, Kind::PrivacyOptions);
    if (!ticket) return;
    coordinator->MarkPresented(ticket);
    ShowPrivacyOptions(ticket);
}

bool KV_ConsentGate::CanRequestAds() { return Statics<ConsentService>().CanRequestAds(); }
bool KV_ConsentGate::TCFuser() { return Statics<ConsentService>().GetPrivacyOptionsStatus() == PrivacyOptionsStatus::Required; }

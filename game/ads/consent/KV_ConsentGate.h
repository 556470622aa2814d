// The player's consent to the use of his data. He is asked at the very start, before anything could use them, and can change it in the
// settings. Where his region requires a choice, the consent service shows its form; elsewhere the player reads the terms.
#pragma once
#include "engine/shared/CallList.h"
#include "game/ads/core/NativePresentationCoordinator.h"

class KV_TermsAndConditionPopupManager;

class KV_ConsentGate : public Component {
public:
    static constexpr std::string_view KEY_TERMSACCEPTED = "KV_consentAlreadyGiven";

    float delayToShowpopup = 0.3f;  // seconds, at the first start
    Needed<KV_TermsAndConditionPopupManager> terms;
    Needed<CallList<>> OnProcessesFinish;  // goes on with the start-up

    /// Ends this step of the start-up. Without hasAccepted, when the terms couldn't be shown, the player is asked again at the next start.
    void OnRequestNextScene(bool hasAccepted);

    /// Opens the service's privacy options, if the player's region requires a choice, or else the page about privacy.
    static void ButtonPrivacyPressed();
    static bool CanRequestAds();
    static bool TCFuser();  // the player's region requires a choice

    FIELDS(KV_ConsentGate, Component, delayToShowpopup, terms, OnProcessesFinish)

protected:
    void OnFirstFrame() override { StartRoutine(InitializeConsent()); }
    void OnDestroy() override;

private:
    Routine InitializeConsent();
    Routine AskForConsent(NativePresentationCoordinator::TicketRef);
    Routine CompleteProcesses(bool hasAccepted);
};

/// Shows the terms unless the player has accepted them already, and then tells the gate.
class KV_TermsAndConditionPopupManager : public Component {
public:
    Needed<KV_ConsentGate> gate;

    void OnRequest_TermsAndConditionPopup() { StartRoutine(ShowTerms()); }

    FIELDS(KV_TermsAndConditionPopupManager, Component, gate)

protected:
    void OnDestroy() override;

private:
    Routine ShowTerms();
};

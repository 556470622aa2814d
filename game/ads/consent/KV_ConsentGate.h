// What the player allows the game to do with his data: settled at the very start, before anything could use them, and open to
// him in the settings afterwards. Where his region grants him a choice the consent service asks for it, else he reads the terms.
#pragma once
#include "engine/shared/CallList.h"
#include "game/ads/core/NativePresentationCoordinator.h"

class KV_TermsAndConditionPopupManager;

class KV_ConsentGate : public Component {
public:
    static constexpr std::string_view KEY_TERMSACCEPTED = "KV_consentAlreadyGiven";

    float delayToShowpopup = 0.3f;  // seconds, at the first start
    Needed<KV_TermsAndConditionPopupManager> terms;
    Needed<CallList<>> OnProcessesFinish;  // leads on

    /// The player has been asked. Who couldn't be, for want of an answer, is asked again at the next start.
    void OnRequestNextScene(bool hasAccepted);

    /// The choices he has, where his region grants him any; else what the game does with his data.
    static void ButtonPrivacyPressed();
    static bool CanRequestAds();
    static bool TCFuser();  // his region grants him a choice

    FIELDS(KV_ConsentGate, Component, delayToShowpopup, terms, OnProcessesFinish)

protected:
    void OnFirstFrame() override { StartRoutine(InitializeConsent()); }
    void OnDestroy() override;

private:
    Routine InitializeConsent();
    Routine AskForConsent(NativePresentationCoordinator::TicketRef);
    Routine CompleteProcesses(bool hasAccepted);
};

/// Shows the terms to whoever hasn't accepted them yet, and then tells the gate.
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

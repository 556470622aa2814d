// What covers the whole game from outside, one at a time: ads, the offer wall, consent forms. Each is a ticket; what a service
// says of an earlier one means nothing any more. NativePresentationCoordinator decides when one may open.
#pragma once
#include "engine/object/Component.h"
#include <string>

enum class NativePresentationKind { Interstitial, Rewarded, Offerwall, Consent, PrivacyOptions, Terms, Tracking };
NAMES(NativePresentationKind, Interstitial, Rewarded, Offerwall, Consent, PrivacyOptions, Terms, Tracking)
enum class NativePresentationPhase { Idle, Opening, Presenting, Closing };
NAMES(NativePresentationPhase, Idle, Opening, Presenting, Closing)

class NativePresentationGate {
public:
    struct Ticket {
        Ref<Component> Owner;
        NativePresentationKind Kind;
        std::string Id;  // "zol_" and 32 random digits
    };
    using TicketRef = std::shared_ptr<const Ticket>;

    TicketRef Active;
    NativePresentationPhase Phase = NativePresentationPhase::Idle;
    bool HasFocus = true, IsPaused = false;

    bool IsForeground() const { return HasFocus && !IsPaused; }
    TicketRef TryBegin(const Ref<Component>& owner, NativePresentationKind);  // none while one is shown, or in the background
    bool IsCurrent(const TicketRef& ticket) const { return ticket && ticket == Active; }
    bool MarkPresented(const TicketRef&);
    bool BeginClosing(const TicketRef&);  // true once: whoever hears of the end twice acts on the first
    bool Complete(const TicketRef&);
};

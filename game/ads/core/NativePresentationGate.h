// The state of the native overlay that covers the game: an ad, the offer wall or a consent form, one at a time. Each has a ticket;
// whatever a service reports about an earlier one is ignored. The NativePresentationCoordinator decides when one may open.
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
    TicketRef TryBegin(const Ref<Component>& owner, NativePresentationKind);  // null while one is open, or in the background
    bool IsCurrent(const TicketRef& ticket) const { return ticket && ticket == Active; }
    bool MarkPresented(const TicketRef&);
    bool BeginClosing(const TicketRef&);  // true once, so that a repeated callback is ignored
    bool Complete(const TicketRef&);
};

// Lets one native overlay at a time cover the game, such as an ad or a consent form: never in the background nor while a scene loads. The
// battle is paused meanwhile. An overlay that must be seen, such as a consent form, waits for its turn, and all others wait behind it.
//
//   if (auto ticket = coordinator->TryBegin(this, NativePresentationKind::Offerwall)) ... coordinator->Complete(ticket);
#pragma once
#include "game/ads/core/NativePresentationGate.h"
#include "game/core/pools/Singleton.h"

class NativePresentationCoordinator : public Singleton<NativePresentationCoordinator> {
public:
    static Ref<NativePresentationCoordinator> Instance();  // created on first use; null once the game has ended

    using Kind = NativePresentationKind;
    using TicketRef = NativePresentationGate::TicketRef;

    Event<> AvailabilityChanged;  // whenever CanOpen may have changed

    TicketRef Active() const { return gate.Active; }
    NativePresentationPhase Phase() const { return gate.Phase; }
    int PendingCount() const { return pendingRequired ? 1 : 0; }
    bool IsForeground() const { return gate.IsForeground(); }
    bool CanOpen() const;

    TicketRef TryBegin(const Ref<Component>& owner, Kind);
    bool IsCurrent(const TicketRef& ticket) const { return gate.IsCurrent(ticket); }
    bool MarkPresented(const TicketRef& ticket) { return gate.MarkPresented(ticket); }
    bool BeginClosing(const TicketRef& ticket) { return gate.BeginClosing(ticket); }
    bool Complete(const TicketRef&);

    /// Calls `action` as soon as the game is in the foreground again, if this ticket's overlay is still open then.
    void WhenForeground(const TicketRef&, std::function<void()> action);
    /// Calls `open` as soon as nothing covers the game, if the owner still exists. Only one can wait: returns false if another one does.
    bool RequestRequired(const Ref<Component>& owner, Kind, std::function<void(TicketRef)> open);
    /// The same for routines: ticket = co_await *coordinator->Require(this, Kind::Consent). None if another one waits already.
    std::shared_ptr<Answer<TicketRef>> Require(const Ref<Component>& owner, Kind);
    void CancelOwner(const Ref<Component>& owner);
    /// Runs a service's callback on the main thread: at once if it is called there, else on the next frame.
    static void Post(std::function<void()> action);

    FIELDS(NativePresentationCoordinator, Component)

protected:
    void OnFrame() override;
    void OnFocus(bool hasFocus) override { gate.HasFocus = hasFocus; Tell(); }
    void OnPause(bool isPaused) override { gate.IsPaused = isPaused; Tell(); }
    void OnDestroy() override;
    int GetOrder() const override { return -90; }

private:
    void Tell();
    void OpenRequired();

    NativePresentationGate gate;
    Ref<Component> pendingOwner;
    Kind pendingKind{};
    std::function<void(TicketRef)> pendingRequired;
    TicketRef continuationTicket;
    std::function<void()> continuation;
    bool holdsGamePause = false, completing = false;
};

// Lets one thing at a time cover the game from outside, never in the background nor while a scene loads, and holds the battle
// meanwhile. What must be seen, such as a consent form, waits its turn, and everybody else waits behind it.
//
//   if (auto ticket = coordinator->TryBegin(this, NativePresentationKind::Offerwall)) ... coordinator->Complete(ticket);
#pragma once
#include "game/ads/core/NativePresentationGate.h"
#include "game/core/pools/Singleton.h"

class NativePresentationCoordinator : public Singleton<NativePresentationCoordinator> {
public:
    static Ref<NativePresentationCoordinator> Instance();  // made when somebody first asks; none once the game has ended

    using Kind = NativePresentationKind;
    using TicketRef = NativePresentationGate::TicketRef;

    Event<> AvailabilityChanged;  // to whatever may change CanOpen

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

    /// Goes on with a shown one as soon as the game is in the foreground again.
    void WhenForeground(const TicketRef&, std::function<void()> action);
    /// Opens it as soon as the screen is free, as long as its owner lives. There is room for one.
    bool RequestRequired(const Ref<Component>& owner, Kind, std::function<void(TicketRef)> open);
    /// The same for routines: ticket = co_await *coordinator->Require(this, Kind::Consent). None if another one waits already.
    std::shared_ptr<Answer<TicketRef>> Require(const Ref<Component>& owner, Kind);
    void CancelOwner(const Ref<Component>& owner);
    /// What a service says on a thread of its own, on the main one: there at once, else on the next frame.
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

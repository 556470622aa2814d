#include "game/ads/core/NativePresentationCoordinator.h"
#include "engine/system/Guarded.h"
#include "engine/system/Log.h"
#include "game/core/events/KV_MainThreadDispatcher.h"
#include "game/startup/quality/QualityRuntimeController.h"
#include "game/startup/scenes/SceneTransitionTracker.h"
#include "game/ui/windows/PauseManager.h"

REGISTER(NativePresentationCoordinator);

Ref<NativePresentationCoordinator> NativePresentationCoordinator::Instance() {
    return Singletons::AreOver() ? nullptr : Singleton::Instance();
}

void NativePresentationCoordinator::Post(std::function<void()> action) {
    if (KV_MainThreadDispatcher::IsHere()) action();
    else KV_MainThreadDispatcher::Enqueue(std::move(action));
}

void NativePresentationCoordinator::Tell() {
    if (auto quality = QualityRuntimeController::Instance()) quality->SetLoading(*this, gate.Active || pendingRequired);
    AvailabilityChanged.Raise();
}

bool NativePresentationCoordinator::CanOpen() const {
    return !IsGone() && gate.IsForeground() && !gate.Active && !pendingRequired && SceneTransitionTracker::IsStable();
}

NativePresentationCoordinator::TicketRef NativePresentationCoordinator::TryBegin(const Ref<Component>& owner, Kind kind) {
    TicketRef ticket = CanOpen() ? gate.TryBegin(owner, kind) : nullptr;
    if (!ticket) return nullptr;
    Tell();
    holdsGamePause = true;
    PauseManager::PauseGame(GetObject(), true);
    if (owner && IsCurrent(ticket) && IsForeground()) {
        Log::Info("[NativePresentation] Opening {} id={}", EnumName(kind), ticket->Id);
        return ticket;
    }
    Complete(ticket);  // a listener took the focus or ended the owner
    return nullptr;
}

bool NativePresentationCoordinator::Complete(const TicketRef& ticket) {
    if (!IsCurrent(ticket) || completing) return false;
    completing = true;
    if (std::exchange(holdsGamePause, false)) PauseManager::PauseGame(GetObject(), false);
    continuation = nullptr;
    continuationTicket = nullptr;
    gate.Complete(ticket);
    completing = false;
    Log::Info("[NativePresentation] Idle after {} id={}", EnumName(ticket->Kind), ticket->Id);
    Tell();
    return true;
}

void NativePresentationCoordinator::WhenForeground(const TicketRef& ticket, std::function<void()> action) {
    if (!IsCurrent(ticket)) return;
    continuationTicket = ticket;
    continuation = std::move(action);
}

bool NativePresentationCoordinator::RequestRequired(const Ref<Component>& owner, Kind kind, std::function<void(TicketRef)> open) {
    if (!owner) return false;
    if (gate.Active && gate.Active->Owner == owner && gate.Active->Kind == kind) return true;
    if (pendingRequired) return pendingOwner == owner && pendingKind == kind;
    pendingOwner = owner;
    pendingKind = kind;
    pendingRequired = std::move(open);
    Tell();
    return true;
}

auto NativePresentationCoordinator::Require(const Ref<Component>& owner, Kind kind) -> std::shared_ptr<Answer<TicketRef>> {
    auto opened = std::make_shared<Answer<TicketRef>>();
    if (!RequestRequired(owner, kind, [opened](TicketRef ticket) { opened->Give(ticket); })) opened->Give(nullptr);
    return opened;
}

void NativePresentationCoordinator::CancelOwner(const Ref<Component>& owner) {
    if (pendingRequired && pendingOwner == owner) {
        pendingRequired = nullptr;
        Tell();
    }
    if (gate.Active && gate.Active->Owner == owner) Complete(gate.Active);
}

void NativePresentationCoordinator::OnFrame() {
    if (!IsForeground() || !SceneTransitionTracker::IsStable()) return;
    if (continuation && IsCurrent(continuationTicket)) std::exchange(continuation, nullptr)();
    else if (!gate.Active && pendingRequired) OpenRequired();
}

/// Opens the waiting overlay. It goes on waiting if it can't open yet.
void NativePresentationCoordinator::OpenRequired() {
    auto open = std::exchange(pendingRequired, nullptr);
    if (!pendingOwner) return Tell();
    TicketRef ticket = TryBegin(pendingOwner, pendingKind);
    if (!ticket) {
        pendingRequired = std::move(open);
        return;
    }
    if (!Guarded("[NativePresentation] opening", [&] { open(ticket); })) Complete(ticket);
}

void NativePresentationCoordinator::OnDestroy() {
    pendingRequired = nullptr;
    if (gate.Active) Complete(gate.Active);
    else Tell();
}

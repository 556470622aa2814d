#include "game/ads/core/NativePresentationGate.h"
#include <random>

/// Doesn't use the game's own random numbers: a seed must give the same game with and without ads.
static std::string MakeTicketId() {
    static std::random_device device;
    std::string id = "zol_";
    for (int i = 0; i < 4; ++i) id += fmt::format("{:08x}", device());
    return id;
}

NativePresentationGate::TicketRef NativePresentationGate::TryBegin(const Ref<Component>& owner, NativePresentationKind kind) {
    if (!owner || Active || !IsForeground()) return nullptr;
    Phase = NativePresentationPhase::Opening;
    return Active = std::make_shared<Ticket>(owner, kind, MakeTicketId());
}

bool NativePresentationGate::MarkPresented(const TicketRef& ticket) {
    if (!IsCurrent(ticket) || Phase != NativePresentationPhase::Opening) return false;
    Phase = NativePresentationPhase::Presenting;
    return true;
}
bool NativePresentationGate::BeginClosing(const TicketRef& ticket) {
    if (!IsCurrent(ticket) || Phase == NativePresentationPhase::Closing) return false;
    Phase = NativePresentationPhase::Closing;
    return true;
}
bool NativePresentationGate::Complete(const TicketRef& ticket) {
    if (!IsCurrent(ticket)) return false;
    Active = nullptr;
    Phase = NativePresentationPhase::Idle;
    return true;
}

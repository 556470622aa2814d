/*
 * Keeps an event's handlers in a list with a count of its users: the event itself, and each raise
 * that is walking it. Add() and Remove() go through Own() first, so a raise never sees its list
 * change. Receivers are known by id, which tells whether the pointer beside it may still be used.
 */
#include "engine/shared/Event.h"
#include "engine/shared/ListenerCount.h"
#include "engine/system/Log.h"
#include <algorithm>

static ListenerCount listeners;
const ListenerCount& ListenerCount::Get() { return listeners; }

AnyHandler::AnyHandler(const AnyHandler&) = default;
AnyHandler::AnyHandler(AnyHandler&&) noexcept = default;
AnyHandler& AnyHandler::operator=(const AnyHandler&) = default;
AnyHandler& AnyHandler::operator=(AnyHandler&&) noexcept = default;
AnyHandler::~AnyHandler() = default;

void AnyHandler::SetReceiver(const Object* to) {
    who = to->id;
    receiver = const_cast<Object*>(to);  // safe: only the method that was given with it is called
}

std::string AnyHandler::Describe() const { return IsAlive() ? receiver->Describe() : "somebody who is gone"; }

void HandlerList::Add(AnyHandler handler) {
    if (!handler) return;
    ++listeners.joined;
    Own();
    list->handlers.push_back(std::move(handler));
}

void HandlerList::Remove(const AnyHandler& handler) {
    // Looks first without owning, so that an unknown handler doesn't cause a copy.
    if (!list || std::ranges::find(list->handlers, handler) == list->handlers.end()) return;
    Own();
    auto& known = list->handlers;
    // Own() may have replaced the list or dropped handlers, so the earlier search no longer
    // counts.
    auto latest = std::ranges::find(known.rbegin(), known.rend(), handler);
    if (latest == known.rend()) return;
    ++listeners.left;
    // base() of a reverse iterator points one place further on, hence the step. Of A, B, A the
    // last A goes.
    known.erase(std::next(latest).base());
}

void HandlerList::TellEach(void* tell, void (*call)(void* tell, const AnyHandler&)) const {
    Walk walk(list);
    for (auto& handler : walk.list->handlers) {
        // Checked just before the call, since an earlier handler may have destroyed this receiver.
        if (!handler.IsAlive()) continue;
        try {
            call(tell, handler);
        } catch (...) {
            Log::Error("{}, who listens to an event: {}", handler.Describe(), MessageOf(std::current_exception()));
        }
    }
}

// The event lets go of the list before it is released; if a raise is still walking it, that raise
// deletes it at its end.
void HandlerList::Clear() { Release(std::exchange(list, nullptr)); }

void HandlerList::Release(List* list) {
    if (list && --list->users == 0) delete list;
}

/// Called before every change. Copies the list if a raise is walking it, as that must not change; else drops handlers without receiver.
void HandlerList::Own() {
    if (list && list->users == 1) {
        std::erase_if(list->handlers, [](auto& handler) { return !handler.IsAlive(); });
        return;
    }
    auto* copy = new List;
    // Without a list the copy starts empty, which is how the first handler gets one.
    if (list) copy->handlers = list->handlers;
    Release(std::exchange(list, copy));
}

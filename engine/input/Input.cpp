/*
 * Collects what the window or a test sends in queues, and turns them into the state of one frame.
 * The senders fill sent, sentKeys and wheelToCome; BeginFrame empties these into touches, held,
 * pressed and wheel, which the static readers then return from the one shared Input. An event that
 * must not share a frame with an earlier one goes back into sent for the next frame.
 */
#include "engine/input/Input.h"
#include "engine/object/Statics.h"
#include "engine/time/Time.h"
#include <algorithm>
#include <map>

static Input& TheInput() { return Statics<Input>(); }

const std::vector<Touch>& Input::GetTouches() { return TheInput().touches; }
bool Input::IsHeld(std::string_view key) { return TheInput().held.contains(key); }
bool Input::WasPressed(std::string_view key) { return TheInput().pressed.contains(key); }
bool Input::WasAnythingPressed() {
    return !TheInput().pressed.empty() || std::ranges::count(GetTouches(), TouchPhase::Began, &Touch::phase) > 0;
}
bool Input::IsInUse() { return !GetTouches().empty() || WasAnythingPressed() || GetWheel() != 0; }
Vector2 Input::GetPointer() { return TheInput().pointer; }
float Input::GetWheel() { return TheInput().wheel; }
void Input::SetMultiTouch(bool isOn) { TheInput().allowsSeveral = isOn; }
// Only the press is used up: IsHeld stays true until the key is released.
void Input::TakeKey(std::string_view key) { TheInput().pressed.erase(std::string(key)); }

void Input::BeginTouch(int id, Vector2 at) { sent.push_back({id, at, TouchPhase::Began}); }
void Input::MoveTouch(int id, Vector2 at) {
    // Merges moves only if the finger's latest event is a move too, so none slips past a beginning
    // or an end. A start at 10 with moves to 12 and 15 leaves the start and one move to 15.
    auto last = std::ranges::find(sent.rbegin(), sent.rend(), id, &Sent::id);
    if (last != sent.rend() && last->phase == TouchPhase::Moved) last->at = at;
    else sent.push_back({id, at, TouchPhase::Moved});
}
void Input::EndTouch(int id, Vector2 at) { sent.push_back({id, at, TouchPhase::Ended}); }
void Input::CancelTouches() {
    // Replays the queue over the current touches to learn which fingers will still be down and
    // where. A finger that has its end in the queue already needs no cancelling.
    std::map<int, Vector2> down;
    for (auto& touch : touches) down[touch.id] = touch.position;
    for (auto& one : sent) {
        down[one.id] = one.at;
        if (one.phase == TouchPhase::Ended) down.erase(one.id);
    }
    for (auto& [id, at] : down) sent.push_back({id, at, TouchPhase::Canceled});
}
void Input::MovePointer(Vector2 at) {
    pointer = at;
    // Without a button down or a mouse event in the queue, only the pointer moves, and it does so
    // at once.
    if (Find(mouse) || std::ranges::count(sent, mouse, &Sent::id)) MoveTouch(mouse, at);
}
void Input::PressKey(std::string_view key) { sentKeys.emplace_back(key, true); }
void Input::ReleaseKey(std::string_view key) { sentKeys.emplace_back(key, false); }
void Input::Tap(Vector2 at) {
    BeginTouch(mouse, at);
    EndTouch(mouse, at);
}

// The result points into touches, so it is void as soon as a touch is added or removed.
Touch* Input::Find(int id) {
    auto found = std::ranges::find(touches, id, &Touch::id);
    return found == touches.end() ? nullptr : &*found;
}

void Input::BeginFrame(int framesToPicture) {
    // An ended touch stays for one frame so that the game can see it. It must go before
    // TakeTouches, which takes any Ended touch in the list for one that ended in this frame.
    std::erase_if(touches, [](auto& touch) { return touch.phase == TouchPhase::Ended || touch.phase == TouchPhase::Canceled; });
    for (Touch& touch : touches) {
        touch.phase = TouchPhase::Stationary;
        touch.delta = {0, 0};
    }
    TakeTouches(framesToPicture);
    pressed.clear();
    // A key that goes down and up between two frames is in pressed but not in held, so a quick
    // press isn't lost.
    for (auto& [key, isDown] : std::exchange(sentKeys, {})) {
        if (isDown) {
            held.insert(key);
            pressed.insert(key);
        } else {
            held.erase(key);
        }
    }
    wheel = std::exchange(wheelToCome, 0.f);
}

/// Spreads events over frames: a finger that comes down and goes up within one frame goes up in the next, and the other way round.
void Input::TakeTouches(int framesToPicture) {
    std::vector<int> begun;
    std::vector<Sent> later;
    auto hasJustLeft = [this](int id) {
        // If only one finger counts, a touch that just ended still fills the list, and Begin would
        // refuse any new finger. So that finger waits a frame.
        return std::ranges::any_of(touches, [&](auto& touch) { return touch.phase == TouchPhase::Ended && (touch.id == id || !allowsSeveral); });
    };
    for (auto& one : std::exchange(sent, {})) {
        bool endsAtOnce = std::ranges::count(begun, one.id) && one.phase != TouchPhase::Moved;
        bool beginsAtOnce = one.phase == TouchPhase::Began && hasJustLeft(one.id);
        // Once one event of a finger is put off, its later ones must wait as well, or they would
        // overtake it.
        if (endsAtOnce || beginsAtOnce || std::ranges::count(later, one.id, &Sent::id)) {
            later.push_back(one);
        } else if (one.phase == TouchPhase::Moved && framesToPicture > 1 && Find(one.id)) {
            // Goes a part of the remaining way and keeps the event for the next frame. If the
            // caller counts down 4, 3, 2, 1, a finger on its way from 0 to 100 passes 25, 50 and
            // 75.
            Move({one.id, glm::mix(Find(one.id)->position, one.at, 1.f / float(framesToPicture)), one.phase});
            later.push_back(one);
        } else if (one.phase != TouchPhase::Began) {
            Move(one);
        } else if (Begin(one)) {
            begun.push_back(one.id);
        }
    }
    sent = std::move(later);
}

bool Input::Begin(const Sent& one) {
    if (Find(one.id) || (!allowsSeveral && !touches.empty())) return false;
    // Compares with the previous touch, not the first of the row: touches at 0, 0.2 and 0.4
    // seconds in one spot count 1, 2, 3.
    bool isAgain = Time::Unscaled() - lastTapTime < 0.3 && glm::distance(lastTap, one.at) < 40;
    tapCount = isAgain ? tapCount + 1 : 1;
    lastTap = pointer = one.at;
    lastTapTime = Time::Unscaled();
    touches.push_back({one.id, one.at, {0, 0}, TouchPhase::Began, tapCount});
    return true;
}

void Input::Move(const Sent& one) {
    pointer = one.at;
    Touch* touch = Find(one.id);
    if (!touch || touch->phase == TouchPhase::Ended || touch->phase == TouchPhase::Canceled) return;  // a mouse moves on after its button was let go
    // Adds up, since several moves can arrive in one frame.
    touch->delta += one.at - touch->position;
    touch->position = one.at;
    // A new touch stays Began for its whole first frame, even if it moves. No end is lost by this,
    // since TakeTouches puts that off.
    if (touch->phase != TouchPhase::Began) touch->phase = one.phase;
}

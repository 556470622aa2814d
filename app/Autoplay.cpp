/*
 * Plays the game through the shared Hand, one turn about every third of a second. A turn first
 * settles what the last tap led to, then tries one kind of action after another until one
 * succeeds. `seen` remembers by object path when a button was last tapped and last left, and `way`
 * is the stack of taps that led to the present screen. Going back takes the top off that stack,
 * and reaching the free road clears it, which is how a place gets its time of leaving.
 */
#include "app/Autoplay.h"
#include "engine/data/Content.h"
#include "engine/object/World.h"
#include "engine/shared/SharedEvent.h"
#include "engine/ui/BackKey.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/services/Service.h"
#include "engine/system/Log.h"
#include "engine/view/Screen.h"
#include "game/store/purchases/KV_SkeletalIAPButton.h"
#include <set>

static constexpr float secondsBetweenTaps = 1 / 3.f;
static constexpr double staysAway = 60;         // seconds, from where he has just been
static constexpr double staysCurious = 45;      // seconds until he tries something new again
// Where the first tap counts 0, the fourteenth in a row counts 13, and the button is then put
// aside for `staysAway`.
static constexpr int mostRepeats = 12;          // of a tap on the same trip, or that changes nothing else
static constexpr int triesAtOnce = 6;
static const std::set<std::string_view> callingColours = {"Green", "Orange", "Yellow", "Pink", "Purple"};

void Autoplay::Begin(const Habits& habits) {
    SceneObject& player = TheWorld().Create("Autoplay");
    TheWorld().Keep(player);
    auto& self = player.Add<Autoplay>();
    self.habits = habits;
    // The lists of buttons below aren't filtered by Refuses. The hand gets the rule, and TapOneOf
    // goes on to the next button when a tap returns false.
    Hand::Get().refuses = [&self](const SceneObject& one) { return self.Refuses(one); };
    auto listen = [&](const char* event, auto does) { if (auto* found = Statics<Content>().Find<SharedVoidEvent>(event)) found->Register(&self, does); };
    listen("OnLevelLose", &Autoplay::LookForHelp);
    listen("OnLevelWin", [&self] { self.isInNeed = false; });
    Services::Script({.to = "store.buy", .failure = ServiceError::Refused});  // he never pays real money
}

// ---- what he sees

Autoplay::Buttons Autoplay::FindButtons() {
    Buttons buttons = TheWorld().FindAll<Button>();
    // Buttons with a BackKey are left to GoBack, which also notes what is being left.
    std::erase_if(buttons, [](Button* one) { return !one->IsInteractable() || one->Get<BackKey>() || one->Get<KV_SkeletalIAPButton>(); });
    return buttons;
}

/// Red dots say something, and lie on a button, or beside it at its rim.
static std::vector<Element*> FindDots() {
    std::vector<Element*> dots = TheWorld().FindAll<Element>();
    std::erase_if(dots, [](Element* one) {
        return one->GetSurface().name != "badge" || !one->IsVisible() || one->GetAlpha() == 0 || !one->GetInChildren<Label>();
    });
    return dots;
}

// A dot inside the button counts at once. One that merely shares the button's parent must also
// overlap it, or a neighbour's dot would light the whole row.
static bool HasDot(const Button& button, const std::vector<Element*>& dots) {
    const SceneObject *object = &button.GetObject(), *around = object->GetParent() ? object->GetParent() : object;
    return std::ranges::any_of(dots, [&](Element* dot) {
        return dot->GetObject().IsWithin(*object) || (dot->GetObject().IsWithin(*around) && dot->Overlaps(*button.Get<Element>()));
    });
}

Autoplay::Buttons Autoplay::FindLit(Buttons buttons) {
    auto dots = FindDots();
    std::erase_if(buttons, [&](Button* one) { return !callingColours.contains(one->GetColour()) && !HasDot(*one, dots); });
    return buttons;
}

/// Without those from which he has just come back.
Autoplay::Buttons Autoplay::FindFresh(Buttons buttons) const {
    std::erase_if(buttons, [&](Button* one) {
        auto known = seen.find(one->GetObject().GetPath());
        // A path not yet in `seen` is fresh. One left at 100 s is fresh again from 160 s on.
        return known != seen.end() && Time::Unscaled() - known->second.left < staysAway;
    });
    return buttons;
}

// ---- what he does

bool Autoplay::Refuses(const SceneObject& button) {
    return habits.Avoids(button) || savings.AreNeededFor(button) || (isInNeed && button.name == "BuyIncome");
}

/// Whatever may have changed for the better since he last looked.
void Autoplay::LookForHelp() {
    isInNeed = true;
    // So far in the past that FindFresh lets all of them through at once.
    for (auto& [_, one] : seen) one.left = -1e9;
}

bool Autoplay::TapOneOf(Buttons buttons) {
    // The longest untouched goes first: tapped at 20 s comes before tapped at 50 s. Equal ones
    // keep the order in which they were found.
    std::ranges::stable_sort(buttons, {}, [&](Button* one) { return seen[one->GetObject().GetPath()].tapped; });
    for (Button* one : buttons) {
        if (!Hand::Get().Tap(one->GetObject())) continue;
        Seen& memory = seen[one->GetObject().GetPath()];
        if (memory.tapped < 0) {  // somewhere new
            deadEnd.Note();
            Log::Info("[Autoplay] after {:.0f} s he finds {}", Time::Unscaled(), one->GetObject().GetPath());
        }
        memory.tapped = Time::Unscaled();
        // Counts on if this was also the latest button tapped, or was already tapped on this trip;
        // otherwise it begins again at 0.
        memory.repeats = latestPath == one->GetObject().GetPath() || memory.trip == trip ? memory.repeats + 1 : 0;
        memory.trip = trip;
        latestPath = one->GetObject().GetPath();
        if (memory.repeats > mostRepeats) memory.left = Time::Unscaled();
        latest = one, wasFree = DeadEnd::IsRoadFree();
        // The first tap of a way alone decides whether the way began on the road.
        if (way.empty()) hasLeftRoad = wasFree;
        way.push_back(one->GetObject().GetPath());
        return true;
    }
    return false;
}

/// If all is as before, it has led nowhere.
void Autoplay::LookWhereItLed() {
    // The button is still in reach and the road is as free or blocked as before, so the tap opened
    // nothing. Left in `way`, it would later be marked as a place he came back from.
    if (latest && !way.empty() && Hand::FindPlace(latest->GetObject()) && wasFree == DeadEnd::IsRoadFree()) way.pop_back();
    latest = nullptr;
}

// The whole excursion is charged to its first button, which then rests for `staysAway`. The new
// trip number lets the counts of repeats start afresh.
void Autoplay::ReturnToRoad() {
    if (!way.empty() && hasLeftRoad) seen[way.front()].left = Time::Unscaled();
    way.clear();
    ++trip;
}

void Autoplay::RememberLeaving() {
    if (way.empty()) return;
    seen[way.back()].left = Time::Unscaled();
    way.pop_back();
}

// Leaving is noted after the tap has worked, so a refused way out changes no memory.
bool Autoplay::GoBack() {
    BackKey* wayOut = BackKey::FindTop();
    if (!wayOut || !Hand::Get().Tap(wayOut->GetObject())) return false;
    RememberLeaving();
    return true;
}

// The pause between two uses is kept per `about`, and starts only when a move was really made. A
// move of the last turn counts as leaving the present screen.
bool Autoplay::UseMoves(PlayerMove::Turn turn) {
    for (auto& move : PlayerMove::GetAll()) {
        auto before = moved.find(move.about);
        if (move.turn != turn || (before != moved.end() && Time::Unscaled() - before->second < move.secondsBetween)) continue;
        if (!move.does(Hand::Get())) continue;
        moved[move.about] = Time::Unscaled();
        if (turn == PlayerMove::Turn::Last) RememberLeaving();
        return true;
    }
    return false;
}

// True means that the road is free, even if his habit is never to tap: the turn is then used up
// all the same.
bool Autoplay::Fight() {
    if (!DeadEnd::IsRoadFree()) return false;
    if (habits.taps != "never") Hand::Get().TapAt(Screen::GetSize() * Vector2(0.5f, 0.6f));
    return true;
}

void Autoplay::TakeTurn() {
    // Must come before ReturnToRoad. Otherwise a button on the road that opens nothing would still
    // be in `way`, and would be put aside for a minute.
    LookWhereItLed();
    habits.PassQuests();
    if (DeadEnd::IsRoadFree()) ReturnToRoad();
    if (!std::exchange(hasFought, !hasFought) && Fight()) return;  // every other tap
    if (UseMoves(PlayerMove::Turn::First)) return;
    Buttons buttons = FindButtons(), fresh = FindFresh(buttons);
    if (TapOneOf(FindLit(fresh)) || GoBack()) return;
    // Refills to six tries, at most once in 45 s; tries left over don't add up.
    if (Time::Unscaled() > curiousAt) curiosity = triesAtOnce, curiousAt = Time::Unscaled() + staysCurious;
    if (curiosity > 0 && TapOneOf(fresh)) return void(--curiosity);
    if (Fight() || UseMoves(PlayerMove::Turn::Last) || TapOneOf(buttons)) return;
    Hand::Get().TapAt(Screen::GetSize() * 0.5f);  // some screens only want to be tapped away
}

void Autoplay::OnFrame() {
    untilTap -= Time::UnscaledDelta();
    if (Hand::Get().IsBusy()) return;
    // Between turns, the pace "always" taps the road in each frame in which the hand is idle.
    if (untilTap > 0) return void(habits.taps == "always" && Fight());
    untilTap = secondsBetweenTaps;
    TakeTurn();
    deadEnd.Watch();
}

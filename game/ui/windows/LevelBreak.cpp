#include "game/ui/windows/LevelBreak.h"
#include "engine/data/Registry.h"
#include "engine/object/Contains.h"
#include "engine/object/World.h"
#include "engine/services/Prompts.h"
#include "engine/system/Guarded.h"
#include "engine/system/Log.h"
#include "engine/time/Time.h"
#include "game/camp/CampBoard.h"
#include "game/core/RunBoard.h"
#include "game/expeditions/ExpeditionsBoard.h"
#include "game/level/BattleBoard.h"
#include "game/ui/InterfaceBoard.h"
#include "game/ui/tabs/TabData.h"
#include "game/ui/toasts/WhatFor.h"
#include "game/ui/windows/UIWindow.h"

REGISTER(LevelBreak);

Place WhereIsHe() {
    auto& battle = TheBattle();
    if (battle.onMinigame->GetValue()) return Place::SideGame;
    if (battle.challengeMode->GetValue() || battle.challengePhase->GetValue() == ChallengePhase::Return) return Place::Challenge;
    if (KV_GameState state = TheRun().gameState->GetValue(); state != KV_GameState::Playing && state != KV_GameState::Paused) return Place::LevelEnd;
    if (battle.inTutorial->GetValue()) return Place::Lesson;
    if (TheExpeditions().mapTab->IsOpen()) return Place::Map;
    if (TheCamp().inSurvivorCamp->GetValue()) return Place::Camp;
    return TheInterface().anySectionIsOpen->GetValue() || battle.alliesSection->GetValue() ? Place::Section : Place::Road;
}

bool IsHeAt(std::initializer_list<Place> places) { return Contains(places, WhereIsHe()); }

bool IsCovered() { return TheInterface().anyWindowIsOpen->GetValue() || ServicePrompts::GetShown(); }

/// Whether something may open over what the player looks at.
static bool IsFree() {
    if (IsCovered()) return false;
    return IsHeAt({Place::Section, Place::Camp, Place::Map}) || (WhereIsHe() == Place::Road && TheRun().IsPlaying());
}

// ---- requests

static std::vector<Ref<UIWindow>> FindOpenWindows() {
    std::vector<Ref<UIWindow>> found;
    for (UIWindow* window : TheWorld().FindAll<UIWindow>()) if (window->IsOpen()) found.emplace_back(window);
    return found;
}

AskedFrom::AskedFrom() : place(WhereIsHe()), windows(FindOpenWindows()) {}

bool AskedFrom::IsHeStillThere() const {
    return WhereIsHe() == place && std::ranges::all_of(FindOpenWindows(), [this](auto& window) { return Contains(windows, window); });
}

struct Doorway {
    int opening = 0;
    bool isLate = false;  // what is asked for now belongs to a place that the player has left
};
bool LevelBreak::IsOpening() { return Statics<Doorway>().opening > 0; }

void LevelBreak::GoOn(const std::function<void()>& does) {
    ++Statics<Doorway>().opening;
    Guarded("what comes by itself", does);
    --Statics<Doorway>().opening;
}

void LevelBreak::GoOn(const AskedFrom& asked, const std::function<void()>& does) {
    bool wasLate = std::exchange(Statics<Doorway>().isLate, !asked.IsHeStillThere());
    Guarded("what he had asked for", does);
    Statics<Doorway>().isLate = wasLate;
}

void LevelBreak::Open(const Waiting& one) {
    GoOn([&] { if (one.open.IsAlive()) one.open(); });
}

void LevelBreak::Ask(Occasion occasion, Moment moment, const Handler<>& open) {
    if (moment == Moment::OverThis && Statics<Doorway>().isLate) moment = Moment::Free;
    Waiting asked{occasion, moment, open};
    if (moment == Moment::OverThis || (moment == Moment::Free && !HasInstance())) return Open(asked);
    if (!HasInstance()) return;
    LevelBreak& door = *Instance();
    std::erase_if(door.waiting, [](auto& one) { return !one.open.IsAlive(); });
    if (Contains(door.waiting, asked)) return;
    door.waiting.insert(std::ranges::upper_bound(door.waiting, occasion, {}, &Waiting::occasion), asked);
    if (!door.IsRoutineRunning(door.serving)) door.serving = door.StartRoutine(door.Serve());
}

// ---- opening what waits

void LevelBreak::OnFirstFrame() {
    TheRun().onGameplayStart->Register(this, [this] { StartRoutine(BeginBreak()); });
}

/// Begins the break before a level, unless greetings wait that need no break: then all else comes in the next break.
Routine LevelBreak::BeginBreak() {
    co_await RealSeconds{delay};
    hasHadWindow = false;
    ++breaks;
    isBreak = IsEnabled() && !waiting.empty() && !IsWelcoming() && IsFree() && WhereIsHe() == Place::Road;
}

bool LevelBreak::IsWelcoming() const { return hasWelcomed || std::ranges::any_of(waiting, &Waiting::IsWelcome); }

bool LevelBreak::IsQuiet() {
    bool isDue = HasInstance() && (Instance()->isBreak || Instance()->IsWelcoming());
    return !isDue && !IsCovered() && !TheRun().HasLevelEnded() && !TheBattle().inTutorial->GetValue();
}

/// Greetings that need a break, such as the day's delivery, also follow those that need none. Greetings and gifts come in each
/// break, all else only as its first window. There are no offers in the first break, and neither offers nor help while a WhatFor
/// explains something.
bool LevelBreak::MayCome(const Waiting& one, double secondsFree) const {
    constexpr double pause = 0.3;
    if (one.IsWelcome()) return WhereIsHe() == Place::Road && secondsFree >= delay;
    if (one.moment == Moment::Free) return secondsFree >= pause;
    if (WhereIsHe() != Place::Road) return false;
    if (one.occasion == Occasion::Greeting && hasWelcomed) return true;
    if (!isBreak || one.occasion <= Occasion::Gift) return isBreak;
    if (one.occasion == Occasion::Offer && breaks == 1) return false;
    return !hasHadWindow && (one.occasion < Occasion::Help || !WhatFor::IsBeingRead());
}

/// Opens what waits, one after the other, each as soon as it may come. Ends when nothing waits any more.
Routine LevelBreak::Serve() {
    constexpr double fade = 0.3;  // seconds that the last window takes to disappear
    for (double since = Time::Unscaled() - delay; !waiting.empty();) {
        co_await NextFrame{};
        if (!IsFree()) {
            since = Time::Unscaled();
            isBreak = false;
            continue;
        }
        auto next = std::ranges::find_if(waiting, [&](auto& one) { return MayCome(one, Time::Unscaled() - since); });
        if (next == waiting.end()) {
            isBreak = hasWelcomed = false;
            continue;
        }
        Waiting one = *next;
        waiting.erase(next);
        hasWelcomed |= one.IsWelcome();
        Log::Info("[LevelBreak] {} comes by itself", EnumName(one.occasion));
        Open(one);
        hasHadWindow |= IsCovered();  // what only showed a message, or nothing, leaves the break to the next one
        co_await Until([] { return !IsCovered(); });
        co_await RealSeconds{fade};
    }
    isBreak = hasWelcomed = false;
}

#include "game/ui/windows/LevelBreak.h"
#include "engine/data/Registry.h"
#include "engine/object/Contains.h"
#include "engine/system/Log.h"
#include "engine/time/Time.h"
#include "game/ads/AdsBoard.h"
#include "game/core/RunBoard.h"
#include "game/level/BattleBoard.h"
#include "game/ui/InterfaceBoard.h"

REGISTER(LevelBreak);

/// Of several offers the first is heard: the others are still found in the store.
void LevelBreak::Ask(Occasion occasion, const Handler<>& open) {
    if (!HasInstance()) return;
    auto& waiting = Instance()->waiting;
    std::erase_if(waiting, [](auto& one) { return !one.open.IsAlive(); });
    if (Contains(waiting, Waiting{occasion, open}) || (occasion == Occasion::Offer && std::ranges::count(waiting, occasion, &Waiting::occasion))) return;
    waiting.insert(std::ranges::upper_bound(waiting, occasion, {}, &Waiting::occasion), {occasion, open});
}

void LevelBreak::OnFirstFrame() {
    TheRun().onGameplayStart->Register(this, &LevelBreak::OnGameplayStart);
    TheRun().onLevelWin->Register(this, [this] { hasLost = false; });
    TheRun().onLevelLose->Register(this, [this] { hasLost = true; });
    for (auto& other : {TheBattle().inTutorial, TheAds().fullScreenAdActive}) other->onChange.Register(this, [this](bool isOn) { if (!isOn) LeaveInPeace(); });
}

/// A section that is open holds the battle: then it isn't playing.
bool LevelBreak::IsFree() const {
    return !TheBattle().inTutorial->GetValue() && !TheBattle().challengeMode->GetValue() && !TheInterface().anyWindowIsOpen->GetValue() && TheRun().IsPlaying();
}

bool LevelBreak::IsDue(const Waiting& one) const {
    bool isOffer = one.occasion == Occasion::Offer, isForWinners = isOffer || one.occasion == Occasion::Question;
    if (one.occasion == Occasion::Greeting) return true;
    if (Time::Unscaled() < comesFrom || (isForWinners && hasLost) || (isOffer && hasOffered)) return false;
    return one.occasion < Occasion::Question || Time::Unscaled() >= wantsFrom;
}

void LevelBreak::OnGameplayStart() {
    if (std::ranges::none_of(waiting, [this](auto& one) { return IsDue(one); })) return;
    TheInterface().windowsAreDue->SetValue(true);
    After(this, delay, Clock::Real, [this] { OpenNext(); });
}

void LevelBreak::OpenNext() {
    while (IsFree()) {
        auto next = std::ranges::find_if(waiting, [this](auto& one) { return IsDue(one); });
        if (next == waiting.end()) break;
        Waiting one = *next;
        waiting.erase(next);
        if (one.open.IsAlive()) one.open();
        if (!IsFree()) return HasOpened(one.occasion);
    }
    TheInterface().windowsAreDue->SetValue(false);
}

/// Lessons wait as long, too.
void LevelBreak::LeaveInPeace() {
    comesFrom = Time::Unscaled() + secondsOfPeace;
    untilLessons.Kill();
    untilLessons = After(this, secondsOfPeace, Clock::Real, [] { TheInterface().windowsAreDue->SetValue(false); });
}

void LevelBreak::HasOpened(Occasion occasion) {
    Log::Info("[LevelBreak] {} comes by itself at {:.0f} s", EnumName(occasion), Time::Unscaled());
    LeaveInPeace();
    if (occasion >= Occasion::Question) wantsFrom = Time::Unscaled() + secondsBetweenWishes;
    if (occasion == Occasion::Offer) hasOffered = true;
}

bool LevelBreak::TakeTurnToSell() {
    if (!HasInstance() || Time::Unscaled() < Instance()->wantsFrom) return false;
    Instance()->wantsFrom = Time::Unscaled() + Instance()->secondsBetweenWishes;
    return true;
}

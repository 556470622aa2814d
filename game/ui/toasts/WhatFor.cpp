#include "game/ui/toasts/WhatFor.h"
#include "engine/data/Registry.h"
#include "engine/time/Time.h"
#include "engine/time/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/pointer/Hand.h"
#include "game/core/economy/KV_Currency.h"
#include "game/facade/GameBoxHelper.h"
#include "game/level/BattleBoard.h"
#include "game/save/KV_SaveGroup.h"
#include "game/ui/InterfaceBoard.h"
#include "game/ui/toasts/UIWarnings.h"
#include "game/ui/windows/LevelBreak.h"
#include <algorithm>
#include <utility>

REGISTER(WhatFor);

/// When sentences come: a player who meets several things at once reads of one after the other.
struct Introductions {
    static constexpr float arriving = 0.8f, reading = 4, calm = 1.5f;
    double free = 0;  // the real time from which the next sentence may come
    double read = 0;  // the real time at which the latest one goes
};

/// Whether a sentence may come now: not over the end of a level, a window, an ad, a tutorial or a giant's health, nor right after
/// one of them, as it may bring the next.
static bool IsTime() {
    double& free = Statics<Introductions>().free;
    bool isGiantInView = TheBattle().finalBoss->GetValue() && WhereIsHe() == Place::Road;
    if (!LevelBreak::IsQuiet() || isGiantInView) free = std::max(free, Time::Unscaled() + Introductions::calm);
    return Time::Unscaled() >= free;
}

static void Say(const std::string& sentence) {
    Statics<Introductions>().free = Statics<Introductions>().read = Time::Unscaled() + Introductions::reading;
    UIWarnings::ShowWarn(sentence, Introductions::reading);
}

bool WhatFor::IsBeingRead() { return Time::Unscaled() < Statics<Introductions>().read; }

/// Says the sentence after so many seconds. If something else is in the way then, the player will have moved on to another page, which
/// the sentence must not cover: it waits for the road.
static void SayLater(const Ref<KV_SaveGroup>& keeper, float seconds, const std::string& sentence, bool isLate = false) {
    After(keeper.Get(), seconds, Clock::Real, [=] {
        bool mayCome = IsTime() && !(isLate && TheInterface().anySectionIsOpen->GetValue());
        mayCome ? Say(sentence) : SayLater(keeper, 0.5f, sentence, true);
    });
}

void WhatFor::OnCreate() {
    isMet = bool(currency);
    if (!currency)
        for (auto& cover : {TheInterface().anySectionIsOpen, TheInterface().anyWindowIsOpen}) cover->onChange.Register(this, &WhatFor::OnLeft);
    if (currency && !currency->isSelfEvident)
        currency->EarnedEvent.Register(this, [this](double earned) {
            if (currency->Value() <= earned && IsNew()) SayLater(playerConfigs, Introductions::arriving, GetSentence());
        });
}

/// Explains the object once it was in reach twice in a row: what the player only passes on his way to a tutorial can wait.
void WhatFor::OnFrame() {
    if (isMet) return Component::OnFrame();  // ends the calls of OnFrame()
    if (!look.IsDue()) return;
    bool wasInReach = std::exchange(isInReach, IsTime() && Hand::FindPlace(GetObject()));
    if (!wasInReach || !isInReach) return;
    isMet = true;
    if (IsNew()) Say(GetSentence());
}

/// Takes away what is said of a button when the player opens a page or a window: there the sentence would seem to mean another button.
void WhatFor::OnLeft() { if (IsBeingRead()) UIWarnings::Hide(GetSentence()); }

std::string WhatFor::GetSentence() const {
    return currency ? GameBoxHelper::CreateTextWithEmoji(currency->name, currency->about.Get()) : about.Get();
}

/// True only the first time: saves that the player has been told.
bool WhatFor::IsNew() {
    std::string key = "Told " + (currency ? currency->about : about).key;
    if (playerConfigs->Get(key, false)) return false;
    playerConfigs->Set(key, true);
    return true;
}

/// Explains the object, unless it is a button: a tap on that does its work.
void WhatFor::OnPointerClick(const PointerEvent&) {
    if (!Get<Button>()) UIWarnings::ShowWarn(GetSentence(), Introductions::reading);
}

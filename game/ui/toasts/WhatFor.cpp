#include "game/ui/toasts/WhatFor.h"
#include "engine/data/Registry.h"
#include "engine/time/Time.h"
#include "engine/time/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/pointer/Hand.h"
#include "game/core/RunBoard.h"
#include "game/core/economy/KV_Currency.h"
#include "game/facade/GameBoxHelper.h"
#include "game/save/KV_SaveGroup.h"
#include "game/ui/InterfaceBoard.h"
#include "game/ui/toasts/UIWarnings.h"

REGISTER(WhatFor);

/// Who meets several things at once hears of one after the other.
struct Introductions {
    static constexpr float arriving = 0.8f, reading = 4;
    double free = 0;  // seconds of true time
};

/// Neither before the party's picture at the end of a level nor before a window, such as one that thanks for a purchase.
static bool WouldHide() { return TheRun().gameState->GetValue() == KV_GameState::GameOver || TheInterface().anyWindowIsOpen->GetValue(); }

static void SayLater(const Ref<KV_SaveGroup>& keeper, float seconds, const std::string& sentence) {
    After(keeper.Get(), seconds, Clock::Real, [=] {
        double& free = Statics<Introductions>().free;
        if (WouldHide()) return SayLater(keeper, 1, sentence);
        if (Time::Unscaled() < free) return SayLater(keeper, float(free - Time::Unscaled()), sentence);
        free = Time::Unscaled() + Introductions::reading;
        UIWarnings::ShowWarn(sentence);
    });
}

void WhatFor::OnCreate() {
    isMet = bool(currency);
    if (currency && !currency->isSelfEvident)
        currency->EarnedEvent.Register(this, [this](double earned) { if (currency->Value() <= earned) Introduce(); });
}

void WhatFor::OnFrame() {
    if (isMet || !look.IsDue()) return;
    if (Hand::FindPlace(GetObject())) isMet = true, Introduce();
}

std::string WhatFor::GetSentence() const {
    return currency ? GameBoxHelper::CreateTextWithEmoji(currency->name, currency->about.Get()) : about.Get();
}

void WhatFor::Introduce() {
    std::string key = "Told " + (currency ? currency->about : about).key;
    if (playerConfigs->Get(key, false)) return;
    playerConfigs->Set(key, true);
    SayLater(playerConfigs, Introductions::arriving, GetSentence());
}

/// A button does at a tap what it is for.
void WhatFor::OnPointerClick(const PointerEvent&) {
    if (!Get<Button>()) UIWarnings::ShowWarn(GetSentence());
}

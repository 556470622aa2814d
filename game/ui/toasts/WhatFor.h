// Says in one short sentence what a thing is for: once by itself, as soon as the player meets it, and again whenever he taps it.
//   {"use": "WeaponSwap", "WhatFor": {"about": "hero.SwapAbout"}}
// He meets a button or a card when he can reach it, and a currency when he first earns some: the currency's asset has the sentence.
#pragma once
#include "engine/object/Component.h"
#include "engine/text/Texts.h"
#include "engine/time/Interval.h"
#include "engine/ui/pointer/PointerEvents.h"

class KV_Currency;
class KV_SaveGroup;

class WhatFor : public Component, public PointerClicked {
public:
    LocalizedString about;
    Ref<KV_Currency> currency;
    Usual<KV_SaveGroup> playerConfigs;

    void OnPointerClick(const PointerEvent&) override;
    static bool IsBeingRead();  // whether a sentence that came by itself is still shown

    FIELDS(WhatFor, Component, about, currency, playerConfigs)

protected:
    void OnCreate() override;
    void OnFrame() override;

private:
    void OnLeft();
    std::string GetSentence() const;
    bool IsNew();

    Interval look = Interval::FromNowOn(0.8f);  // what slides in has arrived by then
    bool isInReach = false, isMet = false;
};

// The fire that licks in from the upper and the lower edge of the screen as long as the fever burns.
#pragma once
#include "engine/object/Component.h"
#include "engine/time/Tween.h"

class Element;

class UIFeverFireEffect : public Component {
public:
    float topOpenPosition = 0, topClosePosition = -650, bottomOpenPosition = 0, bottomClosePosition = -650;
    Needed<Element> topEffect, bottomEffect, groupEffects;
    FIELDS(UIFeverFireEffect, Component, topOpenPosition, topClosePosition, bottomOpenPosition, bottomClosePosition, topEffect,
           bottomEffect, groupEffects)

protected:
    void OnFirstFrame() override;

private:
    void ShowHide(bool isShown);
    void Slide(Element&, float y, Ease);
    std::vector<Tween> running;
};

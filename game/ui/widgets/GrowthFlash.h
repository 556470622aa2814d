// The light over a card that has just become stronger, and how much: GrowthFlash::Show(card, "+12%").
#pragma once
#include "engine/object/Component.h"

class Element;
class Label;

class GrowthFlash : public Component {
public:
    Needed<Element> light;
    Needed<Label> gain;
    float secondsOfLight = 0.5f, secondsToRead = 1.2f, rises = 90;  // units

    static void Show(SceneObject& card, const std::string& gain);

    FIELDS(GrowthFlash, Component, light, gain, secondsOfLight, secondsToRead, rises)
};

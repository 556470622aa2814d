// What every button and every switch answers to a finger, unless it says "silent". The engine only tells; the game makes it heard.
//   Statics<Answers>().onPress.Register(this, [this] { KV_AudioHelper::Play(press); });
#pragma once
#include "engine/ui/Button.h"

struct Answers {
    Event<> onPress;
    Event<Button> onClick;  // also of a silent one, before it acts
    Event<> onRefuse;  // of a button that is not interactable, and has nothing else to say
    Event<> onFlip;
};

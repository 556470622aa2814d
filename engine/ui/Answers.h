// Events that every Button (unless it is "silent") and every Toggle raises when it is touched, so that the game can play sounds.
//   Statics<Answers>().onPress.Register(this, [this] { KV_AudioHelper::Play(press); });
#pragma once
#include "engine/ui/Button.h"

struct Answers {
    Event<> onPress;
    Event<Button> onClick;  // raised by silent buttons, too, and before the button's own onClick
    Event<> onRefuse;  // a click on a button that is not interactable and has no onClickDisabled
    Event<> onFlip;
};

// A button that opens the "no ads" window, and pops in where an ad is shown.
#pragma once
#include "engine/object/Component.h"
#include "engine/shared/SharedVariable.h"

class KV_UtilityAnimations;

class UIButtonNoADS : public Component {
public:
    Needed<KV_UtilityAnimations> btAnimation;
    Usual<SharedBool> playerSeesAds;  // false once "no ads" was bought

    void Show();
    void Hide();

    FIELDS(UIButtonNoADS, Component, btAnimation, playerSeesAds)
    OPERATIONS(UIButtonNoADS, Show, Hide)
};

// A button that leads to "no ads", and pops in where one is seen.
#pragma once
#include "engine/object/Component.h"
#include "engine/shared/SharedVariable.h"

class KV_UtilityAnimations;

class UIButtonNoADS : public Component {
public:
    Needed<KV_UtilityAnimations> btAnimation;
    Usual<SharedBool> playerSeesAds;  // off for who has bought "no ads"

    void Show();
    void Hide();

    FIELDS(UIButtonNoADS, Component, btAnimation, playerSeesAds)
    OPERATIONS(UIButtonNoADS, Show, Hide)
};

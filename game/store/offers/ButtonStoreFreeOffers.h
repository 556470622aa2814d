// The short way to the store's gifts. It is there from a level on, as long as one waits.
#pragma once
#include "engine/object/Component.h"
#include "game/core/events/KV_SharedReference.h"

class ButtonStoreFreeOffers : public Component {
public:
    KV_SharedIntReference levelShow;
    Needed<SceneObject> buttonFreeOffers;
    std::string alert = "Store/Market";
    FIELDS(ButtonStoreFreeOffers, Component, levelShow, buttonFreeOffers, alert)

protected:
    void OnFrame() override;
};

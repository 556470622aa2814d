// The short way to the store's gifts. It is there from a level on.
#pragma once
#include "engine/object/Component.h"
#include "game/core/events/KV_SharedReference.h"

class ButtonStoreFreeOffers : public Component {
public:
    KV_SharedIntReference levelShow;
    Needed<SceneObject> buttonFreeOffers;
    FIELDS(ButtonStoreFreeOffers, Component, levelShow, buttonFreeOffers)

protected:
    void OnFirstFrame() override;

private:
    void OnLevelChanged();
};

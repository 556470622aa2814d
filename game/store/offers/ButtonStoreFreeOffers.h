// A button that opens the store at its gifts. It appears from levelShow on.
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

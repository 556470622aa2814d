// The word that bursts in when the fever begins.
#pragma once
#include "engine/object/Component.h"
#include "engine/time/Tween.h"

class UIFever : public Component {
public:
    float timeOpenAnimation = 0.3f, timeCloseAnimation = 0.3f, timeToClose = 0.6f;
    Needed<SceneObject> text;
    FIELDS(UIFever, Component, timeOpenAnimation, timeCloseAnimation, timeToClose, text)

protected:
    void OnFirstFrame() override;

private:
    void Show(bool isActive);
    Tween animation;
};

// Shows the word that announces the fever for a moment, above the fever bar, so that it doesn't cover the fight.
#pragma once
#include "engine/object/Component.h"
#include "engine/time/Tween.h"

class UIFever : public Component {
public:
    float timeOpenAnimation = 0.25f, timeCloseAnimation = 0.15f, timeToClose = 0.3f;
    float besideGiant = 0.7f;  // its size while a giant is there
    Needed<SceneObject> text;
    FIELDS(UIFever, Component, timeOpenAnimation, timeCloseAnimation, timeToClose, besideGiant, text)

protected:
    void OnFirstFrame() override;

private:
    void Show(bool isActive);
    Tween animation;
};

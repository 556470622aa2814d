// Escape, or the back key of a phone, clicks the button that has this component, as long as a finger could reach it: so the
// uppermost window closes first. Put it on the button that declines a question: {"name": "No", "use": "Button", "BackKey": {}}.
// Each Closer is a BackKey, too.
#pragma once
#include "engine/object/Component.h"

class BackKey : public Component {
public:
    static BackKey* FindTop();  // the uppermost one that a finger could reach, or null
    static bool IsOn(const SceneObject&);
    FIELDS(BackKey, Component)
};

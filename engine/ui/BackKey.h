// Escape, the back key of phones, clicks the button that it lies on, as long as a finger could: so what lies on top closes
// first. Give it to the way out of a question: {"name": "No", "use": "Button", "BackKey": {}}. Each Closer is one.
#pragma once
#include "engine/object/Component.h"

class BackKey : public Component {
public:
    static BackKey* FindTop();  // of those within reach
    static bool IsOn(const SceneObject&);
    FIELDS(BackKey, Component)
};

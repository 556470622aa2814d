// Covers something that isn't open to the player yet, and says when it will be. Then the lock goes, and shows what was behind it.
//   {"name": "Closed", "use": "Lock", "opens": {"level": 12}, "UILock": {"behind": "Slots"}}
#pragma once
#include "engine/object/Component.h"
#include "game/progression/Gate.h"

class Label;

class UILock : public Component {
public:
    Gate opens;
    Ref<SceneObject> behind;
    Needed<Label> text;

    void Setup(const Gate&);  // for code that learns of the gate only later

    FIELDS(UILock, Component, opens, behind, text)

protected:
    void OnFirstFrame() override { Setup(Gate(opens)); }

private:
    void Refresh();
};

// Says until when something stays closed. Once it is open, the lock makes room for what waited behind it.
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

    void Setup(const Gate&);  // for code that finds out only now

    FIELDS(UILock, Component, opens, behind, text)

protected:
    void OnFirstFrame() override { Setup(Gate(opens)); }

private:
    void Refresh();
};

// Shortcuts that would crowd the battle: more than a few wait behind one button, which lights up when one of them does. They go
// on living there, so they come and go by themselves.
#pragma once
#include "engine/object/Component.h"

class Element;

class ShortcutFold : public Component {
public:
    int few = 2;              // as many need no button
    int rows = 4;             // more of them stand beside each other
    float openSeconds = 6;    // then it folds again: nobody has to close it
    Needed<Element> shortcuts;
    Needed<SceneObject> opener, dot;

    void Toggle();
    void Open() { openLeft = openSeconds; }
    void SetRows(int to) { rows = to; }

    FIELDS(ShortcutFold, Component, few, rows, openSeconds, shortcuts, opener, dot)
    OPERATIONS(ShortcutFold, Toggle, Open, SetRows)

protected:
    void OnFrame() override;

private:
    float openLeft = 0;
};

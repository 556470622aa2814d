// Shortcuts that would crowd the battle: more than a few wait behind one button, which lights up when one of them does. They go
// on living there, so they come and go by themselves. Each keeps its place, also while it calls: a finger knows where it is.
#pragma once
#include "engine/object/Component.h"

class Element;
class KV_UIAlert;

class HUBButton : public Component {
public:
    int few = 2;              // as many need no button
    int rows = 3;             // more of them stand beside each other: below lie the perks
    float openSeconds = 10;   // of battle; then it folds again: nobody has to close it, nor to open it anew for the next one
    Needed<Element> shortcuts;
    Needed<SceneObject> opener, dot;

    void Toggle();
    void Open() { openLeft = openSeconds; }
    void Close() { openLeft = 0; }
    void SetRows(int to) { rows = to; }

    FIELDS(HUBButton, Component, few, rows, openSeconds, shortcuts, opener, dot)
    OPERATIONS(HUBButton, Toggle, Open, SetRows)

protected:
    void OnFirstFrame() override;
    void OnFrame() override;

private:
    bool IsOpen() const { return openLeft > 0; }

    std::vector<Ref<KV_UIAlert>> alerts;    // of all of them
    float openLeft = 0;
};

// The shortcuts over the battle: those with a mark come first, the others as content has them. Folded up, only the first one stays in
// view, and a dot says that there are gifts behind it. They go on living there, so they come and go by themselves.
#pragma once
#include "engine/object/Component.h"

class Element;
class KV_UIAlert;

/// One shortcut.
struct HUBItem {
    Ref<SceneObject> object;
    std::vector<Ref<KV_UIAlert>> alerts;
    bool calls = false;

    bool IsThere() const;
    bool Calls() const;
    bool HasGift() const;
};

class HUBButton : public Component {
public:
    bool isOpen = true;       // at first; then as the player leaves it
    int rows = 12;            // more of them stand beside each other
    Needed<Element> shortcuts;
    Needed<SceneObject> opener, dot;

    void Toggle();
    void Open() { isOpen = true; }
    void Close() { isOpen = false; }
    void SetRows(int to) { rows = to; }

    FIELDS(HUBButton, Component, isOpen, rows, shortcuts, opener, dot)
    OPERATIONS(HUBButton, Toggle, Open, Close, SetRows)

protected:
    void OnFirstFrame() override;
    void OnFrame() override;

private:
    void UpdateOrder();

    std::vector<HUBItem> items;  // as content has them
};

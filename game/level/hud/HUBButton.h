// The shortcuts over the battle: those with a mark come first, the others as content has them. Folded up, only the first one stays in
// view, and a dot says that there are gifts behind it; the others slide out from behind it. They go on living there, so they come and
// go by themselves.
#pragma once
#include "engine/object/Component.h"
#include "engine/time/Interval.h"
#include "engine/time/Tween.h"

class Element;
class KV_UIAlert;

/// One shortcut.
struct HUBItem {
    Ref<SceneObject> object;
    std::vector<Ref<KV_UIAlert>> alerts;
    bool calls = false;

    bool ButtonEnabled() const;
    bool Calls() const;
    bool HasGift() const;
};

class HUBButton : public Component {
public:
    bool isOpen = true;       // at first; then as the player leaves it
    int rows = 12;            // more of them stand beside each other
    Needed<Element> shortcuts;
    Needed<SceneObject> opener, dot;
    std::vector<Ref<Element>> more, less;  // on the opener: what it says while they are folded, and while they aren't

    void Toggle();
    void Open() { if (!isOpen) Toggle(); }
    void Close() { if (isOpen) Toggle(); }
    void SetRows(int to) { rows = to; }

    FIELDS(HUBButton, Component, isOpen, rows, shortcuts, opener, dot, more, less)
    OPERATIONS(HUBButton, Toggle, Open, Close, SetRows)

protected:
    void OnFirstFrame() override;
    void OnFrame() override;

private:
    bool HaveCallsChanged();
    void UpdateOrder();
    int ShowItems();  // how many could be seen
    void Unfold(float share);
    void Arrange(int columns);

    std::vector<HUBItem> items;  // as content has them
    float unfolded = 0;          // 1: all of them
    Tween unfolding;
    Interval look = Interval::FromNowOn(0.1f);  // each asks the layout for all that has changed
};

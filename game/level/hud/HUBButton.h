// The column of shortcut buttons over the battle, and the button that folds it up. Shortcuts with a red dot or another mark come first, then
// the others in the order of the content. While the column is folded up, only its first shortcut is visible, and a dot says that there are
// gifts among the others. The hidden ones stay active objects, so that each can still appear and vanish by itself.
#pragma once
#include "engine/object/Component.h"
#include "engine/time/Interval.h"
#include "engine/time/Tween.h"

class Element;
class KV_UIAlert;

/// One shortcut. It "calls" the player if one of its alerts is lit, and has a gift if that is a red dot.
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
    bool isOpen = true;       // false: folded up. Data sets how it begins
    int rows = 12;            // the most shortcuts in one column; if there are more, they get another column
    Needed<Element> shortcuts;
    Needed<SceneObject> opener, dot;
    std::vector<Ref<Element>> more, less;  // parts of the opener: visible while the column is folded up, and while it isn't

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
    int ShowItems();  // returns how many shortcuts there are, hidden ones included
    void Unfold(float share);
    void Arrange(int columns);

    std::vector<HUBItem> items;  // in the order of the content
    float unfolded = 0;          // 0: folded up, 1: all shortcuts are visible
    Tween unfolding;
    Interval look = Interval::FromNowOn(0.1f);  // not in every frame: each look makes the layout work out what has changed
};

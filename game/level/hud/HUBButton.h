// The shortcut buttons over the battle. Those with a mark come first, then the others in the order of the content. Folded up, only the
// first one is shown, and a dot says that there are gifts among the others, which slide out from behind it. These stay active, so that
// each can still appear and vanish by itself.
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
    int rows = 12;            // in one column: more shortcuts need another one
    Needed<Element> shortcuts;
    Needed<SceneObject> opener, dot;
    std::vector<Ref<Element>> more, less;  // what the opener shows while the others are folded up, and while they aren't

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
    int ShowItems();  // returns how many there are, folded up or not
    void Unfold(float share);
    void Arrange(int columns);

    std::vector<HUBItem> items;  // in the order of the content
    float unfolded = 0;          // 1: all of them
    Tween unfolding;
    Interval look = Interval::FromNowOn(0.1f);  // not in every frame: each look makes the layout work out what has changed
};

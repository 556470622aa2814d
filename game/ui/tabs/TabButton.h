// One button of the tab bar. Its skeleton has the animations Idle, OnSelect, IdleSelected, OnUnselect, Locked, ClickLocked.
#pragma once
#include "engine/object/Component.h"
#include "engine/services/Haptics.h"
#include "engine/shared/CallList.h"

class KV_SoundSet;
class KV_UIAlert;
class Label;
class TabData;
class TabGroup;
class UISkeletalAnimationHelper;

class TabButton : public Component {
public:
    Needed<TabData> tabData;
    Needed<UISkeletalAnimationHelper> buttonVisual;
    Ref<KV_UIAlert> uIAlert;
    Ref<Label> opensText;  // "Level 12", while it is locked
    HapticType vibrationSelect = HapticType::MediumImpact;
    Ref<KV_SoundSet> onClickLocked;
    CallList<> OnSelect, OnUnselect;

    // Called by the tab bar, TabGroup.
    void Select();
    void Unselect();
    void OnClickLocked();
    void ResetState();

    FIELDS(TabButton, Component, tabData, buttonVisual, uIAlert, opensText, vibrationSelect, onClickLocked, OnSelect, OnUnselect)

protected:
    void OnFirstFrame() override;

private:
    void Show(const char* movement, const char* thenStays);

    Ref<TabGroup> tabGroup;  // the bar with this button
    bool canClick = true;
};

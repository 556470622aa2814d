// A button of the SubtabGroup, the row above the tab bar. It is bound to one page at a time.
#pragma once
#include "engine/object/Component.h"
#include "engine/services/Haptics.h"
#include "engine/shared/CallList.h"
#include "engine/time/Tween.h"
#include "engine/ui/look/Words.h"

class Element;
class KV_SoundSet;
class KV_UIAlert;
class Label;
class SubtabGroup;
class TabData;

class SubtabButton : public Component {
public:
    SurfaceWord selectedSprite, unselectedSprite, lockedSprite;  // surfaces of the theme
    InkWord selectedColor, normalColor;                          // inks of the title
    float openedPositionY = 0, closedPositionY = 0;
    Ref<KV_UIAlert> uIAlert;
    HapticType vibrationSelect = HapticType::MediumImpact;
    Needed<Element> button;  // the part that moves and changes its surface
    Needed<Label> buttonText;
    Ref<SceneObject> locked, unlocked;
    Ref<KV_SoundSet> onClickLocked;
    CallList<> OnClick, OnSelect, OnUnselect;

    void Setup(const Ref<::TabData>&);
    void Select();
    void Unselect();
    void ResetState();
    void OnClickLocked();
    void Click();  // as a tap does
    void Show() { GetObject().SetActive(true); }
    void Hide() { GetObject().SetActive(false); }
    bool IsLocked() const;
    const Ref<::TabData>& TabData() const { return tabData; }
    void SetSubtabGroup(const Ref<SubtabGroup>& to) { subtabGroup = to; }

    FIELDS(SubtabButton, Component, selectedSprite, unselectedSprite, lockedSprite, selectedColor, normalColor, openedPositionY,
           closedPositionY, uIAlert, vibrationSelect, button, buttonText, locked, unlocked, onClickLocked, OnClick, OnSelect, OnUnselect)
    OPERATIONS(SubtabButton, Click)

protected:
    void OnFirstFrame() override;

private:
    void Look(bool isSelected);

    Ref<SubtabGroup> subtabGroup;
    Ref<::TabData> tabData;
    Tween animationButton;
};

// The button of a perk slot over the battle. It fires the slot's perk, and shows how long the perk is still active or cooling
// down, or the level at which the slot opens.
#pragma once
#include "engine/object/Component.h"
#include "engine/text/Texts.h"

class Button;
class Label;
class KV_SoundSet;
class PerkSlotSO;
class Picture;
class Toggle;

class UIPerkButton : public Component {
public:
    Needed<PerkSlotSO> slot;
    Needed<Button> button;
    Needed<SceneObject> unlocked, locked;
    Needed<Picture> icon, cooldown;
    Ref<SceneObject> ready;               // glows when the perk can be fired
    Ref<SceneObject> active;              // the bar that shows how long the perk is still active
    Ref<Picture> fillActive;
    Needed<Label> seconds, levelText;     // the cooldown left; the level at which the slot opens
    TextWith<1> LOC_UnlockaAtLevel, levelFormat;
    float cooldownStartScale = 0.6f;      // of the icon, which grows back during the cooldown
    float fadeDuration = 0.2f;            // of the active bar, in battle seconds
    Usual<KV_SoundSet> SFX_PerkReady;     // unless perks fire by themselves

    void OnClick();

    FIELDS(UIPerkButton, Component, slot, button, unlocked, locked, icon, cooldown, ready, active, fillActive, seconds, levelText,
           LOC_UnlockaAtLevel, levelFormat, cooldownStartScale, fadeDuration, SFX_PerkReady)

protected:
    void OnFirstFrame() override;
    void OnFrame() override;

private:
    void UpdateVisual();
    float GetIconScale() const;
    float GetPlayingAlpha() const;
    void ShowSeconds(int);

    int shownSeconds = 0;
};

/// The toggle that lets perks fire by themselves.
class UIButtonAutoPerk : public Component {
public:
    Needed<Toggle> toggle;

    FIELDS(UIButtonAutoPerk, Component, toggle)

protected:
    void OnFirstFrame() override;

private:
    void UpdateVisual();
};

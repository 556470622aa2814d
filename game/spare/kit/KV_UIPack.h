// A skin for the kit: inks for its texts, surfaces for its buttons, and pictures. Buttons without a pressed surface use the theme's.
#pragma once
#include "engine/object/Component.h"
#include "engine/object/ConfigAsset.h"

class Button;
class KV_ToggleButtonBehaviour;
class KV_UISettings;
class Label;
class Picture;
class Sprite;

// Holds data only; KV_UIPackSetter hands it to the parts.
class KV_UIPack : public ConfigAsset {
public:
    // Both are given to Label::SetInk(), so they name inks.
    std::string buttonFont, labelFont;
    // Up is the surface at rest and Down the pressed one. Vibration and audio have such a pair for
    // each state of their switch.
    std::string pauseButtonUp, pauseButtonDown, vibrationOnUp, vibrationOnDown, vibrationOffUp, vibrationOffDown, reloadUp, reloadDown, audioOnUp, audioOnDown,
        audioOffUp, audioOffDown, winContinueUp, winContinueDown, winRetryUp, winRetryDown, loseRetryUp, loseRetryDown;
    Ref<Sprite> win, lose, shine, starsBackground, starLeft, starMiddle, starRight;

    FIELDS(KV_UIPack, ConfigAsset, buttonFont, labelFont, pauseButtonUp, pauseButtonDown, vibrationOnUp, vibrationOnDown, vibrationOffUp, vibrationOffDown,
           reloadUp, reloadDown, audioOnUp, audioOnDown, audioOffUp, audioOffDown, win, lose, winContinueUp, winContinueDown, winRetryUp, winRetryDown,
           loseRetryUp, loseRetryDown, shine, starsBackground, starLeft, starMiddle, starRight)
};

/// Applies a KV_UIPack to the given parts, in its first frame and whenever SetPack() is called.
class KV_UIPackSetter : public Component {
public:
    // If set, its spritesPack is used instead of pack.
    Ref<KV_UISettings> settings;
    Ref<KV_UIPack> pack;
    // Labels get labelFont and buttonLabels get buttonFont. A label in both lists ends up with
    // buttonFont, which is applied later.
    std::vector<Ref<Label>> labels, buttonLabels;
    // Switches, which take four surfaces, while the buttons below take two.
    Ref<KV_ToggleButtonBehaviour> pauseButton, vibrationButton, audioButton;
    Ref<Button> reloadButton, winContinueButton, winRetryButton, loseRetryButton;
    Ref<Picture> winImage, loseImage, starsBackground, starLeft, starMiddle, starRight;
    // All get the same sprite, shine. Empty entries are skipped.
    std::vector<Ref<Picture>> shineImages;

    // The reference points into the settings or this component, so it must not outlive them.
    const Ref<KV_UIPack>& Pack() const;
    void SetPack();
    // The given pack isn't remembered: a later SetPack() without arguments applies the chosen one
    // again.
    void SetPack(const KV_UIPack&);
    void SetButton(Button&, const std::string& up, const std::string& down);

    FIELDS(KV_UIPackSetter, Component, settings, pack, labels, buttonLabels, pauseButton, vibrationButton, reloadButton, audioButton, winImage, loseImage,
           winContinueButton, winRetryButton, loseRetryButton, shineImages, starsBackground, starLeft, starMiddle, starRight)

protected:
    void OnFirstFrame() override { SetPack(); }
};

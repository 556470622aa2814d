// The standard button of the game's screens, for code: colour, title, a small label above it, and what a click does.
//   {"use": "Button", "name": "Buy", "title": "ui.Buy", "KV_SkeletalButton": {}}
//   buy->SetupOnClick([this] { Buy(); });
#pragma once
#include "engine/text/Texts.h"
#include "engine/ui/Button.h"
#include "game/audio_fx/vibration/KV_VibrationManager.h"
#include <functional>

class Label;
class UISkeletalAnimationHelper;
struct Purchase;

class KV_SkeletalButton : public Component {
public:
    enum class ButtonColor { Blue, Green, Grey, Orange, Red, Pink, Yellow, Purple };

    std::optional<ButtonColor> buttonColor;  // none: the button keeps its own
    HapticType hapticFeedback = HapticType::Selection;
    LocalizedString textLocalized;
    Ref<Label> titleText, labelText;  // found by their names, "Title" and "Label"
    Ref<UISkeletalAnimationHelper> skeletalHelper;
    CallList<> OnClick;

    bool IsInteractable() const { return GetButton().IsInteractable(); }
    void SetInteractable(bool to) { GetButton().SetInteractable(to); }
    void SetButtonColor(ButtonColor);
    void UpdateTitleText(const std::string&);
    void UpdateLabelText(const std::string&);
    /// Shows a price as icon and amount, grey if the player can't pay. Videos are paid one by one: "1/3".
    void ShowPrice(const Purchase&, int videosWatched = 0, ButtonColor payable = ButtonColor::Orange);
    void SetHapticFeedback(HapticType to) { hapticFeedback = to; }
    void SetupOnClick(std::function<void()> does) { onClick = std::move(does); }
    void SetActive(bool to) { GetObject().SetActive(to); }
    void Show() { SetActive(true); }
    void Hide() { SetActive(false); }
    virtual void OnClickButton();

    FIELDS(KV_SkeletalButton, Component, buttonColor, hapticFeedback, textLocalized, titleText, labelText, skeletalHelper, OnClick)
    OPERATIONS(KV_SkeletalButton, SetInteractable, UpdateTitleText, UpdateLabelText, SetActive, Show, Hide)

protected:
    void OnCreate() override;
    void OnFirstFrame() override;

private:
    void FindTexts();
    Button& GetButton() const { return *Get<Button>(); }
    std::function<void()> onClick;
};
NAMES(KV_SkeletalButton::ButtonColor, Blue, Green, Grey, Orange, Red, Pink, Yellow, Purple)

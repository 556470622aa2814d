// Short messages (toasts) over everything else: UIWarnings::ShowWarn("Opens at level 8"). Each is shown at once, below those before
// it; a repeated one starts anew. They are only logged while no scene has a UIWarnings.
#pragma once
#include "engine/data/Template.h"
#include "engine/shared/SharedEvent.h"
#include "engine/text/Texts.h"
#include "game/audio_fx/vibration/KV_VibrationManager.h"

class KV_UtilityAnimations;
class Label;
class UIWarning;

using LocalizedStringEvent = SharedEvent<LocalizedString>;

class UIWarnings : public Component {
public:
    static constexpr float usualSeconds = 1.5f;  // of real time

    Needed<Template> templateWarning;
    Needed<SceneObject> content;
    LocalizedString treeTraining;
    Ref<SharedStringEvent> showWarnString;
    Usual<LocalizedStringEvent> showMessage;  // {"call": "@ShowMessage.Raise", "with": ["hero.Locked"]}

    static void ShowWarn(std::string_view text, float seconds = usualSeconds);
    static void ShowWarnTraining();
    static void Hide(std::string_view text);  // takes a message away before its time is over

    FIELDS(UIWarnings, Component, templateWarning, content, treeTraining, showWarnString, showMessage)

protected:
    void OnFirstFrame() override;

private:
    UIWarning& GetFor(std::string_view message);
    std::vector<Ref<UIWarning>> made;
};

/// One message. The object is used again once the message has gone.
class UIWarning : public Component {
public:
    HapticType vibrationFeedback = HapticType::SoftImpact;
    Needed<Label> text;
    Needed<KV_UtilityAnimations> panel;

    void Show(std::string_view message, float seconds);
    void Hide();

    FIELDS(UIWarning, Component, vibrationFeedback, text, panel)

protected:
    void OnFrame() override;

private:
    float secondsLeft = 0;
};

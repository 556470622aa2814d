// Short messages over everything else: UIWarnings::ShowWarn("Opens at level 8"). Each is shown at once, below those before it;
// one that is still there gives a start instead of coming twice. A long one stays until it is read, but none outlives the opening
// of a window or a section. The scene that has a place for them shows them; elsewhere they are only logged.
#pragma once
#include "engine/data/Template.h"
#include "engine/shared/SharedEvent.h"
#include "engine/text/Texts.h"
#include "engine/time/Tween.h"
#include "game/audio_fx/vibration/KV_VibrationManager.h"

class KV_UtilityAnimations;
class Label;
class UIWarning;

using LocalizedStringEvent = SharedEvent<LocalizedString>;

class UIWarnings : public Component {
public:
    static constexpr float usualSeconds = 1.5f;  // of true time

    Needed<Template> templateWarning;
    Needed<SceneObject> content;
    LocalizedString treeTraining;
    Ref<SharedStringEvent> showWarnString;
    Usual<LocalizedStringEvent> showMessage;  // {"call": "@ShowMessage.Raise", "with": ["hero.Locked"]}

    static void ShowWarn(std::string_view text, float seconds = usualSeconds);
    static void ShowWarnTraining();
    static void Withdraw(std::string_view text);  // what it speaks of is out of sight

    FIELDS(UIWarnings, Component, templateWarning, content, treeTraining, showWarnString, showMessage)

protected:
    void OnFirstFrame() override;

private:
    UIWarning& GetFor(std::string_view text);
    void Clear();
    std::vector<Ref<UIWarning>> made;
};

/// One of them. It is used again once it has gone.
class UIWarning : public Component {
public:
    HapticType vibrationFeedback = HapticType::SoftImpact;
    Needed<Label> text;
    Needed<KV_UtilityAnimations> panel;

    void Show(std::string_view message, float seconds);
    void Leave();

    FIELDS(UIWarning, Component, vibrationFeedback, text, panel)

private:
    float GetSecondsToRead() const;
    Tween leaving;
};

// The kit's parts for levels: panels for victory and defeat, a label with the level's number, and an animated hint.
#pragma once
#include "game/spare/kit/KV_UI_Panel.h"

class Label;
class Picture;
class Sprite;

/// Opens the win or the lose panel a moment after the level's end.
class KV_EndLevelMenu : public Component {
public:
    // If set, its two delays replace the ones below. The events are taken from this component in
    // either case.
    Ref<KV_UISettings> settings;
    KV_SharedFloatReference showWinPanelDelay = 0.5f, showLosePanelDelay = 0.5f;
    // The win and lose events start the delayed opening; onLevelEnd closes both panels at once.
    Ref<SharedVoidEvent> onLevelWinEvent, onLevelLoseEvent, onLevelEnd;
    // True asks for opening, false for closing. A panel obeys if its openCloseRequest is the same
    // event.
    Ref<SharedBoolEvent> winScreenOpenCloseRequest, loseScreenOpenCloseRequest;

    void ShowWinPanel();
    void ShowLosePanel();
    void OpenWinPanel() { RaiseIfSet(winScreenOpenCloseRequest, true); }
    void OpenLosePanel() { RaiseIfSet(loseScreenOpenCloseRequest, true); }
    void CloseWinPanel() { RaiseIfSet(winScreenOpenCloseRequest, false); }
    void CloseLosePanel() { RaiseIfSet(loseScreenOpenCloseRequest, false); }
    // Sends both requests without asking which panel is open.
    void HidePanels() { CloseWinPanel(); CloseLosePanel(); }

    FIELDS(KV_EndLevelMenu, Component, settings, showWinPanelDelay, showLosePanelDelay, onLevelWinEvent, onLevelLoseEvent, onLevelEnd,
           winScreenOpenCloseRequest, loseScreenOpenCloseRequest)
    OPERATIONS(KV_EndLevelMenu, ShowWinPanel, ShowLosePanel, OpenWinPanel, OpenLosePanel, CloseWinPanel, CloseLosePanel, HidePanels)

protected:
    void OnCreate() override;
};

// Writes a word and the level's number, such as "Level 7", when a level is loaded, and can clear
// them when gameplay ends.
class KV_LevelLabel : public Component {
public:
    Ref<KV_UISettings> settings;
    std::string labelText = "Level";
    // If false, the text stays until the next level is loaded.
    KV_SharedBoolReference hideOnLevelEnd = false;
    Needed<Label> label;
    // Without it ShowLabel() leaves the text as it is.
    Ref<SharedInt> currentLevel;
    Ref<SharedVoidEvent> onLevelLoadedEvent, onGameplayEndEvent;

    void ShowLabel();
    void HideLabel();

    FIELDS(KV_LevelLabel, Component, settings, labelText, hideOnLevelEnd, label, currentLevel, onLevelLoadedEvent, onGameplayEndEvent)
    OPERATIONS(KV_LevelLabel, ShowLabel, HideLabel)

protected:
    void OnCreate() override;
};

// A panel that publishes, just before it opens, which stars are won and whether to offer another
// try.
class KV_WinPanel : public KV_UI_Panel {
public:
    Ref<KV_UISettings> settings;
    KV_SharedBoolReference useStars = false;
    // Counts from 0. A number above the size of stars simply lights them all.
    KV_SharedIntReference starsAcquired;
    Ref<SharedVariableInstance<bool>> showRetryButtonVI, useStarsVI;
    // One flag for each star, lit from the first on. The size is also the highest number that can
    // be won, and every entry must be set.
    std::vector<Ref<SharedVariableInstance<bool>>> stars;

    FIELDS(KV_WinPanel, KV_UI_Panel, settings, useStars, starsAcquired, showRetryButtonVI, useStarsVI, stars)
protected:
    void OnOpen() override;
};

// A panel that publishes, just before it opens, whether its skip button is shown.
class KV_LosePanel : public KV_UI_Panel {
public:
    Ref<KV_UISettings> settings;
    KV_SharedBoolReference showSkipButton = false;
    Ref<SharedVariableInstance<bool>> showSkipButtonVI;

    FIELDS(KV_LosePanel, KV_UI_Panel, settings, showSkipButton, showSkipButtonVI)
protected:
    void OnOpen() override;
};

/// An animated hint: a series of pictures, each shown for a number of frames.
class KV_TutorialType : public ConfigAsset {
public:
    std::string text;
    // The speed at which the frames below are counted: at 60, a picture with 30 frames stays for
    // half a second.
    float fps = 60;
    std::vector<Ref<Sprite>> sprites;
    // Belongs to sprites by index: frames[i] is how long sprites[i] stays.
    std::vector<float> frames;

    Ref<Sprite> GetSprite(float time) const;
    FIELDS(KV_TutorialType, ConfigAsset, text, fps, sprites, frames)
};

// Plays a KV_TutorialType in a picture, with an optional text, until it is hidden by a call, a
// request or a touch.
class KV_TutorialPanel : public Component {
public:
    Ref<KV_UISettings> settings;
    Ref<KV_TutorialType> tutorialType;
    // 2 plays the pictures twice as fast, and 0 holds the current one.
    KV_SharedFloatReference speedMultiplier = 1.f;
    KV_SharedBoolReference showTutorialText = false, showOnStart = false, hideOnTouch = false;
    Needed<Picture> tutorialImage;
    // Optional: without it just the picture is shown.
    Ref<Label> tutorialText;
    Ref<SharedBoolEvent> showHideRequest;

    void Show();
    void Hide();
    void ShowHide(bool show) { show ? Show() : Hide(); }
    // Resets only the clock; the picture follows at the next ShowPicture().
    void Restart() { time = 0; }

    FIELDS(KV_TutorialPanel, Component, settings, tutorialType, speedMultiplier, showTutorialText, showOnStart, hideOnTouch, tutorialImage, tutorialText,
           showHideRequest)
    OPERATIONS(KV_TutorialPanel, Show, Hide, ShowHide, Restart)

protected:
    void OnFirstFrame() override;
    void OnFrame() override;

private:
    void ShowPicture();
    // Seconds played since the last restart, already multiplied by the speed.
    float time = 0;
};

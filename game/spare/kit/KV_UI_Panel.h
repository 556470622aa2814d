// A panel that opens and closes with sequences, with animations of its parts, with wired calls, or with several of these.
#pragma once
#include "engine/shared/CallList.h"
#include "engine/shared/SharedEvent.h"
#include "game/core/events/KV_SharedReference.h"
#include "game/spare/kit/KV_UISettings.h"

class KV_Sequence;
class KV_UtilityAnimations;

// Keeps no record of whether it is open: Open() and Close() run in full at each call, even twice
// in a row.
class KV_UI_Panel : public Component {
public:
    // Bits that can be combined: Animations | Events is 6 and leaves the sequences out.
    enum Mode { Sequences = 1, Animations = 2, Events = 4 };

    int openCloseMode = Sequences | Animations | Events;
    Ref<KV_Sequence> openSequence, closeSequence;
    std::vector<Ref<KV_UtilityAnimations>> openCloseAnimations;
    // Called only if openCloseMode contains Events, unlike OnPanelOpen and OnPanelClose, which are
    // raised in every mode.
    CallList<> onOpen, onClose;
    // The first opens with true and closes with false. The second opens nothing: it only sets
    // whether a queue may show this panel.
    Ref<SharedBoolEvent> openCloseRequest, openInQueueRequest;
    // While this is true, openInQueue has no effect; turn it off to let requests decide.
    bool alwaysOpenInQueue = true;
    // Raised before the movement starts, so OnPanelClose doesn't mean that a closing animation has
    // ended.
    Event<> OnPanelOpen, OnPanelClose;

    void Open();
    void Close();
    void ExecuteOpenCloseRequest(bool open) { open ? Open() : Close(); }
    void SetOpenInQueue(bool to) { openInQueue = to; }
    bool OpenInQueue() const { return openInQueue || alwaysOpenInQueue; }

    FIELDS(KV_UI_Panel, Component, openCloseMode, openSequence, closeSequence, openCloseAnimations, onOpen, onClose, openCloseRequest, openInQueueRequest,
           alwaysOpenInQueue)
    OPERATIONS(KV_UI_Panel, Open, Close, ExecuteOpenCloseRequest, SetOpenInQueue)

protected:
    void OnCreate() override;
    virtual void OnOpen() {}
    virtual void OnClose() {}

private:
    void Move(bool open);
    bool openInQueue = false;
};

/// Shows panels one after the other.
class KV_UI_PanelQueue : public Component {
public:
    float delayBetweenPanels = 0.2f;  // real seconds
    // If false, StopQueue() leaves the current panel open and just stops watching it.
    bool closeActivePanelOnStopQueue = false;
    std::vector<Ref<KV_UI_Panel>> panels;

    void PlayQueue();
    void StopQueue();
    // Closing the panel raises its OnPanelClose, and that makes Play() go on. Between two panels
    // there is nothing to close, so the call does nothing.
    void ProgressQueue() { if (currentPanel) currentPanel->Close(); }

    FIELDS(KV_UI_PanelQueue, Component, delayBetweenPanels, closeActivePanelOnStopQueue, panels)
    OPERATIONS(KV_UI_PanelQueue, PlayQueue, StopQueue, ProgressQueue)

private:
    Routine Play();
    void OnCurrentClosed() { panelClosed = true; }
    Ref<KV_UI_Panel> LetGo();  // stops listening to the current panel, and returns it

    // Set while the queue waits for a panel to close, and empty during the delay between panels.
    Ref<KV_UI_Panel> currentPanel;
    Routines::Id playing{};
    bool panelClosed = false;
};

/// The pause menu. While it is open it pauses the game, if pauseGameWithMenuOpen is set.
class KV_PauseMenu : public KV_UI_Panel {
public:
    // If set, its options replace the two flags below.
    Ref<KV_UISettings> settings;
    KV_SharedBoolReference pauseGameWithMenuOpen = false, hideOnEndScreen = false;
    Ref<KV_UtilityAnimations> pauseButton;
    Ref<SharedVoidEvent> onLevelStartEvent, onLevelEndEvent, onGameplayEndEvent;
    Ref<SharedBoolEvent> gamePauseRequest, showHidePauseButtonRequest;

    void ShowButton();
    // Also closes the menu, since a menu without its button should not stay open.
    void HideButton();
    void ShowHideButton(bool show) { show ? ShowButton() : HideButton(); }

    FIELDS(KV_PauseMenu, KV_UI_Panel, settings, pauseGameWithMenuOpen, hideOnEndScreen, pauseButton, onLevelStartEvent, onLevelEndEvent,
           onGameplayEndEvent, gamePauseRequest, showHidePauseButtonRequest)
    OPERATIONS(KV_PauseMenu, ShowButton, HideButton, ShowHideButton)

protected:
    void OnCreate() override;
    void OnFirstFrame() override { HideButton(); }  // until a level starts
    // Asks for the pause as soon as opening begins, and OnClose() asks for its end as soon as
    // closing begins.
    void OnOpen() override { RequestPause(true); }
    void OnClose() override { RequestPause(false); }

private:
    void RequestPause(bool);
    void HideOnGameOver();
};

/*
 * Opens and closes panels, alone, in a queue or as a pause menu. Open() and Close() call the hook
 * of the derived class, raise the panel's event and then start the visible change in Move(). The
 * queue is a routine that opens a panel, sleeps until that panel's OnPanelClose wakes it, and goes
 * on to the next.
 */
#include "game/spare/kit/KV_UI_Panel.h"
#include "game/core/animations/KV_Sequence.h"
#include "game/core/animations/KV_UtilityAnimations.h"

REGISTER(KV_UI_Panel);
REGISTER(KV_UI_PanelQueue);
REGISTER(KV_PauseMenu);

void KV_UI_Panel::OnCreate() {
    if (openCloseRequest) openCloseRequest->Register(this, &KV_UI_Panel::ExecuteOpenCloseRequest);
    if (openInQueueRequest) openInQueueRequest->Register(this, &KV_UI_Panel::SetOpenInQueue);
}

void KV_UI_Panel::Open() {
    // The hook runs first, so a derived panel has set its flags before listeners and animations
    // start.
    OnOpen();
    OnPanelOpen.Raise();
    Move(true);
}

void KV_UI_Panel::Close() {
    OnClose();
    OnPanelClose.Raise();
    Move(false);
}

void KV_UI_Panel::Move(bool open) {
    if (openCloseMode & Animations)
        for (auto& part : openCloseAnimations) if (part) open ? part->PopIn() : part->PopOut();
    if (openCloseMode & Sequences) {
        // The opposite sequence is stopped first, so that the two don't pull at the same parts.
        if (auto& last = open ? closeSequence : openSequence) last->Stop();
        if (auto& next = open ? openSequence : closeSequence) next->Play();
    }
    if (openCloseMode & Events) (open ? onOpen : onClose).Invoke();
}

void KV_UI_PanelQueue::PlayQueue() {
    // Ends an earlier run, so a second call starts again at the first panel instead of running two
    // queues side by side.
    StopQueue();
    playing = StartRoutine(Play());
}

Routine KV_UI_PanelQueue::Play() {
    // The loop keeps its place in the vector across the waits, so panels must not be added or
    // removed while the queue plays.
    for (auto panel : panels) {
        if (!panel || !panel->OpenInQueue()) continue;
        currentPanel = panel;
        // Reset before Open(): a panel that closes again during its own opening would otherwise go
        // unnoticed, and the queue would wait for ever.
        panelClosed = false;
        panel->OnPanelClose.Register(this, &KV_UI_PanelQueue::OnCurrentClosed);
        panel->Open();
        co_await Until([this] { return panelClosed || !currentPanel; });
        LetGo();
        co_await RealSeconds{delayBetweenPanels};
    }
}

Ref<KV_UI_Panel> KV_UI_PanelQueue::LetGo() {
    if (currentPanel) currentPanel->OnPanelClose.Unregister(this, &KV_UI_PanelQueue::OnCurrentClosed);
    return std::exchange(currentPanel, nullptr);
}

void KV_UI_PanelQueue::StopQueue() {
    StopRoutine(playing);
    // Letting go comes before Close(), so this closing is no longer reported to the queue.
    if (auto open = LetGo(); open && closeActivePanelOnStopQueue) open->Close();
}

void KV_PauseMenu::OnCreate() {
    // Without the base call the menu would not hear its open and close requests.
    KV_UI_Panel::OnCreate();
    if (onLevelStartEvent) onLevelStartEvent->Register(this, &KV_PauseMenu::ShowButton);
    if (onLevelEndEvent) onLevelEndEvent->Register(this, &KV_PauseMenu::HideButton);
    if (onGameplayEndEvent) onGameplayEndEvent->Register(this, &KV_PauseMenu::HideOnGameOver);
    if (showHidePauseButtonRequest) showHidePauseButtonRequest->Register(this, &KV_PauseMenu::ShowHideButton);
}

void KV_PauseMenu::ShowButton() { if (pauseButton) pauseButton->PopIn(); }
void KV_PauseMenu::HideButton() {
    Close();
    if (pauseButton) pauseButton->PopOut();
}
void KV_PauseMenu::HideOnGameOver() { if (settings ? settings->hidePauseMenuOnEndScreen : hideOnEndScreen.GetValue()) HideButton(); }
void KV_PauseMenu::RequestPause(bool to) {
    if (settings ? settings->pauseGameWithMenuOpen : pauseGameWithMenuOpen.GetValue()) RaiseIfSet(gamePauseRequest, to);
}

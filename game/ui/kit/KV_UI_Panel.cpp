#include "game/ui/kit/KV_UI_Panel.h"
#include "game/core/animations/KV_Sequence.h"
#include "game/core/animations/KV_UtilityAnimations.h"

REGISTER(KV_UISettings);
REGISTER(KV_UI_Panel);
REGISTER(KV_UI_PanelQueue);
REGISTER(KV_PauseMenu);

void KV_UI_Panel::OnCreate() {
    if (openCloseRequest) openCloseRequest->Register(this, [this](bool open) { open ? Open() : Close(); });
    if (openInQueueRequest) openInQueueRequest->Register(this, [this](bool to) { openInQueue = to; });
}

void KV_UI_Panel::Open() {
    OnOpen();
    OnPanelOpen.Raise();
    for (auto& part : openCloseAnimations) if (part) part->PopIn();
    if (closeSequence) closeSequence->Stop();
    if (openSequence) openSequence->Play();
    onOpen.Invoke();
}

void KV_UI_Panel::Close() {
    OnClose();
    OnPanelClose.Raise();
    for (auto& part : openCloseAnimations) if (part) part->PopOut();
    if (openSequence) openSequence->Stop();
    if (closeSequence) closeSequence->Play();
    onClose.Invoke();
}

void KV_UI_PanelQueue::PlayQueue() {
    StopQueue();
    playing = StartRoutine(Play());
}

Routine KV_UI_PanelQueue::Play() {
    for (auto panel : panels) {
        if (!panel || !panel->OpenInQueue()) continue;
        currentPanel = panel;
        panelClosed = false;
        panel->OnPanelClose.Register(this, &KV_UI_PanelQueue::OnClosed);
        panel->Open();
        co_await Until([this] { return panelClosed; });
        if (panel) panel->OnPanelClose.Unregister(this, &KV_UI_PanelQueue::OnClosed);
        currentPanel = nullptr;
        co_await RealSeconds{delayBetweenPanels};
    }
}

void KV_UI_PanelQueue::StopQueue() {
    StopRoutine(playing);
    auto open = std::exchange(currentPanel, nullptr);
    if (!open) return;
    open->OnPanelClose.Unregister(this, &KV_UI_PanelQueue::OnClosed);
    if (closeActivePanelOnStopQueue) open->Close();
}

void KV_PauseMenu::OnCreate() {
    KV_UI_Panel::OnCreate();
    if (onLevelStartEvent) onLevelStartEvent->Register(this, &KV_PauseMenu::ShowButton);
    if (onLevelEndEvent) onLevelEndEvent->Register(this, &KV_PauseMenu::HideButton);
}

void KV_PauseMenu::ShowButton() { if (pauseButton) pauseButton->PopIn(); }
void KV_PauseMenu::HideButton() {
    Close();
    if (pauseButton) pauseButton->PopOut();
}
void KV_PauseMenu::RequestPause(bool to) {
    if (settings ? settings->pauseGameWithMenuOpen : pauseGameWithMenuOpen.GetValue()) RaiseIfSet(gamePauseRequest, to);
}

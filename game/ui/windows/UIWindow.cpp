#include "game/ui/windows/UIWindow.h"
#include "engine/data/Registry.h"
#include "game/core/RunBoard.h"
#include "game/ui/InterfaceBoard.h"

REGISTER(UIWindow);
REGISTER_AS(SharedEvent<Ref<UIWindow>>, UIWindowEvent);

void UIWindow::OnCreate() {
    if (content) content->SetActive(false);
    TheRun().gameState->onChange.Register(this, [this](KV_GameState state) { if (isOpen && state == KV_GameState::GameOver) Close(); });
}

void UIWindow::Open() {
    if (isOpen) return;
    SetIfSet(windowOpened, true);
    isOpen = true;
    SetHasToOpen(false);
    if (content) content->SetActive(true);
    OnOpen();
    OnOpenEvent.Raise();
    TheInterface().onOpenWindow->Raise(Ref<UIWindow>(this));
}

void UIWindow::Close() {
    SetIfSet(windowOpened, false);
    isOpen = false;
    OnClose();
    if (content) content->SetActive(false);
    OnCloseEvent.Raise();
    TheInterface().onCloseWindow->Raise(Ref<UIWindow>(this));
}

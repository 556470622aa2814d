#include "game/ui/windows/UIWindow.h"
#include "engine/data/Registry.h"
#include "engine/system/Log.h"
#include "engine/ui/Group.h"
#include "engine/ui/pointer/Pointer.h"
#include "game/core/RunBoard.h"
#include "game/ui/InterfaceBoard.h"
#include "game/ui/windows/LevelBreak.h"
#include "game/ui/windows/PauseManager.h"

REGISTER(UIWindow);
REGISTER_AS(SharedEvent<Ref<UIWindow>>, UIWindowEvent);

void UIWindow::OnCreate() {
    if (content) content->SetActive(false);
    TheRun().gameState->onChange.Register(this, [this](KV_GameState state) { if (isOpen && !staysAtGameOver && state == KV_GameState::GameOver) Close(); });
}

/// The window may be destroyed with its section while it is open.
void UIWindow::OnDestroy() { if (isOpen) SetIfSet(windowOpened, false); }

/// Whether the window takes taps. While it fades out it doesn't: a second tap on "Buy" must not buy once more.
void UIWindow::SetAnswers(bool to) {
    if (Element::Of(GetObject())) GetObject().GetOrAdd<Group>().SetAnswers(to);
}

/// Logs an error if the window opens neither by the player's tap nor through LevelBreak: it might come over a fight, a tutorial or
/// another window.
void UIWindow::CheckWhoOpensIt() const {
    if (Pointer::IsAnswering() || LevelBreak::IsOpening() || !LevelBreak::HasInstance()) return;
    Log::Error("{} opens without the player's tap: what comes by itself asks LevelBreak", Describe());
}

void UIWindow::Open() {
    if (isOpen) return;
    CheckWhoOpensIt();
    SetAnswers(true);
    if (Element* element = Element::Of(GetObject()); element && !Pointer::IsAnswering()) element->ComeUnasked();
    SetIfSet(windowOpened, true);
    isOpen = true;
    if (content) content->SetActive(true);
    if (pauseGame) PauseManager::PauseGame(GetObject(), true);
    OnOpen();
    if (!isOpen) return;  // OnOpen() has closed it again, as there was nothing to show
    OnOpenEvent.Raise();
    TheInterface().onOpenWindow->Raise(Ref<UIWindow>(this));
}

void UIWindow::Close() {
    if (isOpen) Pointer::Uncover();
    SetIfSet(windowOpened, false);
    isOpen = false;
    SetAnswers(false);
    if (pauseGame) PauseManager::PauseGame(GetObject(), false);
    OnClose();
    if (content) content->SetActive(false);
    OnCloseEvent.Raise();
    TheInterface().onCloseWindow->Raise(Ref<UIWindow>(this));
}

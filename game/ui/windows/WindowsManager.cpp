/*
 * Keeps a list of open windows, fed by the interface's open and close events, and a flag for the
 * pause menu, which has an event of its own. Changes end in Tell(), which writes to
 * anyWindowIsOpen whether either is open.
 */
#include "game/ui/windows/WindowsManager.h"
#include "engine/data/Registry.h"
#include "engine/object/Contains.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/facade/GameBoxHelper.h"
#include "game/ui/InterfaceBoard.h"

REGISTER(WindowsManager);

void WindowsManager::OnFirstFrame() {
    TheInterface().onOpenWindow->Register(this, &WindowsManager::OpenedWindow);
    TheInterface().onCloseWindow->Register(this, &WindowsManager::ClosedWindow);
    if (onPauseMenuOpenClose) onPauseMenuOpenClose->Register(this, &WindowsManager::ChangedPauseMenu);
}

/// The window may have closed again already, if it found nothing to show.
void WindowsManager::OpenedWindow(const Ref<UIWindow>& window) {
    if (window->IsOpen()) AddOnce(windowsOpened, window);
    GameBoxHelper::StartVibration(window->VibrationOpenFeedback());
    KV_AudioHelper::Play(soundOnOpenAny);
    Tell();
}

void WindowsManager::ClosedWindow(const Ref<UIWindow>& window) {
    // A window closed twice raises its event twice; the second time there is nothing to erase, but
    // the sound plays again.
    std::erase(windowsOpened, window);
    KV_AudioHelper::Play(soundOnCloseAny);
    Tell();
}

void WindowsManager::ChangedPauseMenu(bool isOpen) {
    isPauseMenuOpened = isOpen;
    KV_AudioHelper::Play(isOpen ? soundOnOpenAny : soundOnCloseAny);
    Tell();
}

/// A window that went with its scene is no longer open.
void WindowsManager::OnFrame() {
    // A destroyed window raises no close event, so its empty reference is found here.
    if (std::erase_if(windowsOpened, [](auto& window) { return !window; })) Tell();
}

void WindowsManager::Tell() {
    TheInterface().anyWindowIsOpen->SetValue(isPauseMenuOpened || !windowsOpened.empty());
}

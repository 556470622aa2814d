// Knows which windows are open, and what all of them sound and feel like.
#pragma once
#include "game/ui/windows/UIWindow.h"

class KV_SoundSet;

class WindowsManager : public Component {
public:
    Needed<SharedBool> anyWindowIsOpen;  // or the pause menu
    Ref<KV_SoundSet> soundOnOpenAny, soundOnCloseAny;
    Needed<UIWindowEvent> onOpenWindow, onCloseWindow;
    Ref<SharedBoolEvent> onPauseMenuOpenClose;

    FIELDS(WindowsManager, Component, anyWindowIsOpen, soundOnOpenAny, soundOnCloseAny, onOpenWindow, onCloseWindow, onPauseMenuOpenClose)

protected:
    void OnFirstFrame() override;

private:
    void OpenedWindow(const Ref<UIWindow>&);
    void ClosedWindow(const Ref<UIWindow>&);
    void ChangedPauseMenu(bool isOpen);
    void Tell();

    std::vector<Ref<UIWindow>> windowsOpened;
    bool isPauseMenuOpened = false;
};

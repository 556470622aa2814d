// Knows which windows are open, for TheInterface().anyWindowIsOpen, and plays the sounds and the vibration that all of them have.
#pragma once
#include "game/ui/windows/UIWindow.h"

class KV_SoundSet;

class WindowsManager : public Component {
public:
    Ref<KV_SoundSet> soundOnOpenAny, soundOnCloseAny;
    Usual<SharedBoolEvent> onPauseMenuOpenClose;

    FIELDS(WindowsManager, Component, soundOnOpenAny, soundOnCloseAny, onPauseMenuOpenClose)

protected:
    void OnFirstFrame() override;
    void OnFrame() override;

private:
    void OpenedWindow(const Ref<UIWindow>&);
    void ClosedWindow(const Ref<UIWindow>&);
    void ChangedPauseMenu(bool isOpen);
    void Tell();

    std::vector<Ref<UIWindow>> windowsOpened;
    bool isPauseMenuOpened = false;
};

/*
 * Asks the content's tab pages to close, then closes the open windows itself.
 */
#include "game/ui/windows/ReturnToBattle.h"
#include "engine/data/Content.h"
#include "engine/object/World.h"
#include "game/ui/tabs/TabData.h"
#include "game/ui/windows/UIWindow.h"

void ReturnToBattle() {
    for (auto* page : Statics<Content>().All<TabData>()) page->RequestClose();
    // Close() raises its events even for a closed window, so IsOpen() is asked first.
    for (auto* window : TheWorld().FindAll<UIWindow>())
        if (window->IsOpen() && !window->staysAtGameOver) window->Close();
}

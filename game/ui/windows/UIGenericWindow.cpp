/*
 * Connects a window's close button and opening event to Close() and Open(), plays an animation for
 * each, and adds up idle time to close the window by itself.
 */
#include "game/ui/windows/UIGenericWindow.h"
#include "engine/data/Registry.h"
#include "engine/input/Input.h"
#include "engine/services/Prompts.h"
#include "engine/ui/Button.h"
#include "game/core/animations/KV_Sequence.h"

REGISTER(UIGenericWindow);

void UIGenericWindow::OnFirstFrame() {
    if (buttonClose) buttonClose->onClick.Register(this, &UIWindow::Close);
    if (openPopup) openPopup->Register(this, &UIWindow::Open);
    OnStart();
}

void UIGenericWindow::OnFrame() {
    if (!autoClose) return Component::OnFrame();  // most windows need no frames
    CloseIfUnused();
}

void UIGenericWindow::CloseIfUnused() {
    if (!IsOpen() || !autoClose) return;
    inactivityTimer += ServicePrompts::GetTimeToAct();
    // The reset comes after the adding, so a frame with input ends at zero however long it took.
    if (Input::IsInUse()) inactivityTimer = 0;
    if (inactivityTimer >= autoCloseTime) Close();
}

void UIGenericWindow::OnOpen() {
    inactivityTimer = 0;
    if (openAnimation) openAnimation->Play();
}

void UIGenericWindow::OnClose() {
    inactivityTimer = 0;
    if (closeAnimation) closeAnimation->Play();
}

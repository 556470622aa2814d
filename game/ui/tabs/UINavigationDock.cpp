/*
 * Moves the bar between closedPos and openedPos and keeps navigationClosed in step, which makes
 * TabGroup ignore taps and the back key. Closing blocks input before the slide starts; opening
 * frees it only once the slide has ended.
 */
#include "game/ui/tabs/UINavigationDock.h"
#include "engine/data/Registry.h"
#include "engine/ui/Element.h"
#include "engine/ui/motion/ElementTween.h"
#include "game/ads/AdjustScreen.h"
#include "game/core/RunBoard.h"
#include "game/ui/InterfaceBoard.h"
#include "game/ui/tabs/TabGroup.h"

REGISTER(UINavigationDock);

void UINavigationDock::OnCreate() {
    SetBlocked(true);
    navigation->SetAnchoredPosition({0, closedPos});
}

void UINavigationDock::OnFirstFrame() {
    for (auto finish : {TheRun().onLevelWin, TheRun().onLevelLose}) finish->Register(this, &UINavigationDock::OnLevelFinish);
    for (auto open : {TheRun().onLevelStart, TheInterface().openNavigation}) open->Register(this, &UINavigationDock::Open);
    TheInterface().closeNavigation->Register(this, &UINavigationDock::Close);
}

void UINavigationDock::SetBlocked(bool to) {
    if (blockInput) blockInput->SetActive(to);
    TheInterface().navigationClosed->SetValue(to);
}

void UINavigationDock::Slide(float to, Ease ease) {
    // Ends a slide that is still running: otherwise the OnComplete of an earlier Open() could free
    // the input while the bar is leaving.
    navigationAnimation.Kill();
    navigationAnimation = ElementTween::Slide(*navigation, {0, to}, 0.5f, Clock::Real);
    navigationAnimation.SetEase(ease);
}

void UINavigationDock::Open() {
    // With openedPos 0 and an offset of 50 the bar stops at 50; without adjustScreen it stops at
    // 0.
    Slide(openedPos + (adjustScreen ? adjustScreen->GetOffset().y : 0), Ease::OutBounce);
    navigationAnimation.OnComplete(this, [this] { SetBlocked(false); });
}

void UINavigationDock::Close() {
    SetBlocked(true);
    Slide(closedPos, Ease::InBounce);
}

void UINavigationDock::OnLevelFinish() {
    Close();
    // Works even though Close() has just set navigationClosed, as CloseCurrentTab() doesn't look
    // at it.
    if (tabGroup) tabGroup->CloseCurrentTab();
}

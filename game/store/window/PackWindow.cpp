/*
 * Takes the pack names once, at opening, so that the closing report names the same packs even if
 * the offer changed meanwhile.
 */
#include "game/store/window/PackWindow.h"
#include "engine/time/Time.h"
#include "game/analytics/IAPResourceInfoTrackSO.h"
#include "game/core/registry/AssetsBox.h"

static const char *showType = "pack", *trigger = "click";

void PackWindow::OnFrame() {
    CloseIfUnused();
    if (IsOpen()) cont += Time::UnscaledDelta();
}

void PackWindow::OnOpen() {
    UIGenericWindow::OnOpen();
    cont = 0;
    shownPacks = GetPackNames();
    if (auto tracker = AssetsBox::i()->offerTracker) tracker->SendIAPShow(placement, showType, trigger, shownPacks);
}

void PackWindow::OnClose() {
    UIGenericWindow::OnClose();
    auto tracker = AssetsBox::i()->offerTracker;
    // The names are cleared below, so a second OnClose without an opening reports nothing.
    if (tracker && !shownPacks.empty()) tracker->SendIAPClose(placement, showType, trigger, shownPacks, cont);
    shownPacks.clear();
}

#include "game/store/noads/UINoADS.h"
#include "engine/data/Registry.h"
#include "engine/object/SceneObject.h"
#include "engine/services/Analytics.h"
#include "engine/time/Time.h"
#include "game/analytics/tracking/IAPResourceInfoTrackSO.h"
#include "game/core/registry/AssetsBox.h"
#include "game/store/noads/PanelNoADS.h"

REGISTER(UINoADS);

static const char *placement = "popup_no_ads", *showType = "pack", *trigger = "click";

void UINoADS::OnStart() {
    closeEvent->Register(this, [this] { if (IsOpen()) Close(); });
}

void UINoADS::OnFrame() {
    UIGenericWindow::OnFrame();
    if (IsOpen()) cont += Time::Delta();
}

std::string UINoADS::GetPackNames() const {
    std::string names;
    for (auto* panel : GetObject().GetAllInChildren<PanelNoADS>(true))
        if (panel->GetObject().IsActive()) names += (names.empty() ? "" : ",") + panel->PackName();
    return names;
}

void UINoADS::OnOpen() {
    UIGenericWindow::OnOpen();
    cont = 0;
    shownPacks = GetPackNames();
    Statics<DesignEvents>().Design("store:noads:open");
    if (auto tracker = AssetsBox::i()->iAPResourceInfo) tracker->SendIAPShow(placement, showType, trigger, shownPacks);
}

void UINoADS::OnClose() {
    UIGenericWindow::OnClose();
    auto tracker = AssetsBox::i()->iAPResourceInfo;
    if (tracker && !shownPacks.empty()) tracker->SendIAPClose(placement, showType, trigger, shownPacks, cont);
    shownPacks.clear();
}

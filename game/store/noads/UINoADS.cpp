#include "game/store/noads/UINoADS.h"
#include "engine/data/Registry.h"
#include "engine/object/SceneObject.h"
#include "engine/services/Analytics.h"
#include "game/store/StoreBoard.h"
#include "game/store/noads/PanelNoADS.h"

REGISTER(UINoADS);

void UINoADS::OnStart() {
    TheStore().closeNoAds->Register(this, [this] { if (IsOpen()) Close(); });
}

std::string UINoADS::GetPackNames() const {
    std::string names;
    for (auto* panel : GetObject().GetAllInChildren<PanelNoADS>(true))
        if (panel->GetObject().IsActive()) names += (names.empty() ? "" : ",") + panel->PackName();
    return names;
}

void UINoADS::OnOpen() {
    PackWindow::OnOpen();
    Statics<DesignEvents>().Design("store:noads:open");
}

#include "game/camp/screens/people/UITalents.h"
#include "engine/data/Registry.h"
#include "engine/ui/Label.h"
#include "game/allies/AlliesBoard.h"
#include "game/allies/data/AllyData.h"
#include "game/allies/screens/UIPopupAllyData.h"
#include "game/camp/CampBoard.h"
#include "game/camp/model/Worker.h"
#include "game/ui/tabs/TabData.h"

REGISTER(UITalents);

void UITalents::OnFirstFrame() { TheAllies().showAllyPopup->Register(this, &UITalents::Show); }

/// Hidden while the camp is still locked.
void UITalents::Show(const UIPopupAllyData& shown) {
    auto* worker = Statics<Content>().Find<Worker>(shown.AllyData->name);
    rows->SetActive(worker && !TheCamp().campTab->IsLocked());
    if (!worker) return;
    inCamp->SetText(worker->GetCampTalent());
    onExpeditions->SetText(worker->GetExpeditionTalent());
}

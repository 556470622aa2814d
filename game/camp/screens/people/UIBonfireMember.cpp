#include "game/camp/screens/people/UIBonfireMember.h"
#include "engine/data/Registry.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "game/allies/AlliesBoard.h"
#include "game/allies/data/AllyData.h"
#include "game/allies/roster/AlliesManager.h"
#include "game/allies/AllyFaces.h"
#include "game/camp/model/CampSectionManager.h"
#include "game/camp/model/Worker.h"
#include "game/facade/GameBoxHelper.h"

REGISTER(UIBonfireMember);

void UIBonfireMember::Setup(const Worker& worker) {
    auto& kind = TheAllies().roster->allies[worker.IndexAlly];
    AllyFaces::Show(*workerImage, kind);
    workerImage->SetGrey(worker.InUse());
    workerPanel->SetSurface(std::string(EnumName(kind->Rarity)));
    workerName->SetText(kind->Name);
    bonusesBuilding->SetText(fmt::format("{} · {}", GameBoxHelper::BonusText(worker.Bonus->BonusCampType, worker.Bonus->Amount), GetPlace(worker)));
    bonusesExpedition->SetText(GameBoxHelper::GetExpeditionBonusText({worker.Bonus->BonusExpeditionType, worker.Bonus->AmountExpedition}));
    labelStatus->SetActive(worker.InUse());
    statusText->SetText(worker.GetOccupation());
}

std::string UIBonfireMember::GetPlace(const Worker& worker) const {
    return worker.Bonus->CampCondition == BonusCondition::All ? allLocalized.Get() : CampSectionManager::GetName(worker.Bonus->Building);
}

#include "game/camp/screens/people/UIBonfireMember.h"
#include "engine/data/Registry.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "game/allies/AlliesBoard.h"
#include "game/allies/data/AllyData.h"
#include "game/allies/roster/AlliesManager.h"
#include "game/allies/AllyFaces.h"
#include "game/camp/model/BuildingData.h"
#include "game/camp/model/BuildingResourceProduction.h"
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
    auto building = worker.Bonus->CampCondition == BonusCondition::Specific ? CampSectionManager::FindAt(worker.Bonus->Building) : nullptr;
    buildingImage->SetIcon(building && building->ResourceProduction ? std::string(EnumName(building->ResourceProduction->Resource)) : "camping-tent");
    bonusesBuilding->SetText(worker.GetCampTalent());
    auto& bonus = *worker.Bonus;
    std::string talent = GameBoxHelper::GetExpeditionBonusText({bonus.BonusExpeditionType, bonus.AmountExpedition});
    bonusesExpedition->SetText(fmt::format("{} · {}", talent, worker.GetPlacesExpedition()));
    labelStatus->SetActive(worker.InUse());
    statusText->SetText(worker.GetOccupation());
}

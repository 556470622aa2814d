#include "game/camp/model/Worker.h"
#include "engine/data/Registry.h"
#include "engine/text/Texts.h"
#include "game/camp/CampBoard.h"
#include "game/camp/model/BuildingData.h"
#include "game/camp/model/BuildingResourceProduction.h"
#include "game/camp/model/CampLevel.h"
#include "game/camp/model/CampSectionManager.h"
#include "game/expeditions/types.h"
#include "game/facade/GameBoxHelper.h"

REGISTER(Worker);

/// More production has no effect where one tick fills the storage, as in the theatre; more experience has none at the camp's last level.
bool Worker::HasBonus(const std::string& buildingPlace) const {
    if (Bonus->BonusCampType == BonusCampType::Exp && TheCamp().campLevel->IsMaxed()) return false;
    auto building = CampSectionManager::FindAt(buildingPlace);
    bool holdsOneTick = building && building->ResourceProduction && building->ResourceProduction->IsByPace();
    return CanUseCampBonus(buildingPlace) && !(holdsOneTick && Bonus->BonusCampType == BonusCampType::Production);
}

std::string Worker::GetCampTalent() const {
    auto building = Bonus->CampCondition == BonusCondition::Specific ? CampSectionManager::FindAt(Bonus->Building) : nullptr;
    std::string place = building ? fmt::format("<color={}>{}</color>", building->Colour, building->Name.Get()) : "camp.AllBuildings"_text.Get();
    return fmt::format("{} · {}", GameBoxHelper::BonusText(Bonus->BonusCampType, Bonus->Amount), place);
}

std::string Worker::GetPlacesExpedition() const {
    if (Bonus->ExpeditionCondition == BonusCondition::All) return "camp.AllExpeditions"_text.Get();
    std::string all;
    for (std::size_t i = 0; i < Bonus->Places.size(); ++i) {
        bool isLast = i + 1 == Bonus->Places.size();
        if (i > 0) all += fmt::format("<color=#544A53>{}</color>", isLast ? " " + "camp.And"_text.Get() + " " : ", ");
        all += GameBoxHelper::GetName(Bonus->Places[i]);
    }
    return all;
}

std::string Worker::GetExpeditionTalent() const {
    std::string talent = GameBoxHelper::GetExpeditionBonusText({Bonus->BonusExpeditionType, Bonus->AmountExpedition});
    if (Bonus->ExpeditionCondition == BonusCondition::All) return talent;
    return "camp.AroundHome"_text.Get(talent, GameBoxHelper::GetName(Bonus->Places.front()));
}

std::string Worker::GetOccupation() const {
    if (InWorking) return "camp.WorksThere"_text.Get(CampSectionManager::GetName(Place));
    return InExpedition ? "camp.InTeam"_text.Get(GameBoxHelper::GetName(EnumOfName<ExpeditionPlace>(Place).value_or(ExpeditionPlace{}))) : "";
}

void Worker::SetUsing(const WorkerSave& save) {
    Place = save.Place;
    InExpedition = save.InExpedition;
    InWorking = save.InWorking;
}

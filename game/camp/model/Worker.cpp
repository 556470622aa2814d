#include "game/camp/model/Worker.h"
#include "engine/data/Registry.h"
#include "engine/text/Texts.h"
#include "game/camp/model/CampSectionManager.h"
#include "game/facade/GameBoxHelper.h"

REGISTER(Worker);

std::string Worker::GetCampTalent() const {
    std::string place = Bonus->CampCondition == BonusCondition::All ? LocalizedString{"camp.AllBuildings"}.Get() : CampSectionManager::GetName(Bonus->Building);
    return fmt::format("{} · {}", GameBoxHelper::BonusText(Bonus->BonusCampType, Bonus->Amount), place);
}

std::string Worker::GetExpeditionTalent() const {
    std::string talent = GameBoxHelper::GetExpeditionBonusText({Bonus->BonusExpeditionType, Bonus->AmountExpedition});
    if (Bonus->ExpeditionCondition == BonusCondition::All) return talent;
    return LocalizedString{"camp.AroundHome"}.Get(talent, GameBoxHelper::GetName(Bonus->Places.front()));
}

std::string Worker::GetOccupation() const {
    if (InWorking) return LocalizedString{"camp.WorksThere"}.Get(CampSectionManager::GetName(Place));
    return InExpedition ? LocalizedString{"camp.Away"}.Get() : "";
}

void Worker::SetUsing(const WorkerSave& save) {
    Place = save.Place;
    InExpedition = save.InExpedition;
    InWorking = save.InWorking;
}

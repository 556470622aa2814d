#include "game/camp/model/Worker.h"
#include "engine/data/Registry.h"
#include "engine/text/Texts.h"
#include "game/camp/model/CampSectionManager.h"

REGISTER(Worker);

std::string Worker::GetOccupation() const {
    if (InWorking) return LocalizedString{"camp.WorksThere"}.Get(CampSectionManager::GetName(Place));
    return InExpedition ? LocalizedString{"camp.Away"}.Get() : "";
}

void Worker::SetUsing(const WorkerSave& save) {
    Place = save.Place;
    InExpedition = save.InExpedition;
    InWorking = save.InWorking;
}

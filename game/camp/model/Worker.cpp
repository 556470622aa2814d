#include "game/camp/model/Worker.h"
#include "engine/data/Registry.h"
#include "engine/text/Texts.h"
#include "game/camp/model/CampSectionManager.h"

REGISTER(Worker);

std::string Worker::GetOccupation() const {
    if (InWorking) return "camp.WorksThere"_text.Get(CampSectionManager::GetName(Place));
    return InExpedition ? "camp.Away"_text.Get() : "";
}

void Worker::SetUsing(const WorkerSave& save) {
    Place = save.Place;
    InExpedition = save.InExpedition;
    InWorking = save.InWorking;
}

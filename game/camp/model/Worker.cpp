#include "game/camp/model/Worker.h"
#include "engine/data/Registry.h"

REGISTER(Worker);

void Worker::SetUsing(const WorkerSave& save) {
    Place = save.Place;
    InExpedition = save.InExpedition;
    InWorking = save.InWorking;
}

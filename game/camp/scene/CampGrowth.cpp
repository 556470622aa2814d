#include "game/camp/scene/CampGrowth.h"
#include "engine/data/Registry.h"
#include "game/camp/model/CampLevel.h"

REGISTER(CampGrowth);

void CampGrowth::OnCreate() {
    campLevel->onLevelUp.Register(this, &CampGrowth::Show);
    Show();
}

void CampGrowth::Show() {
    int level = campLevel->GetLevel();
    GetObject().SetActive(level >= fromLevel && level < untilLevel);
}

/*
 * Checks the camp's level at creation and again at each level-up. With 2 and 5, the object shows
 * at levels 2, 3 and 4.
 */
#include "game/camp/scene/CampGrowth.h"
#include "engine/data/Registry.h"
#include "game/camp/CampBoard.h"
#include "game/camp/model/CampLevel.h"

REGISTER(CampGrowth);

void CampGrowth::OnCreate() {
    TheCamp().campLevel->onLevelUp.Register(this, &CampGrowth::Show);
    Show();
}

void CampGrowth::Show() {
    int level = TheCamp().campLevel->GetLevel();
    GetObject().SetActive(level >= fromLevel && level < untilLevel);
}

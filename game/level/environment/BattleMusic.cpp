#include "game/level/environment/BattleMusic.h"
#include "engine/data/Registry.h"
#include "game/audio_fx/sound/KV_AudioManager.h"
#include "game/audio_fx/sound/KV_SoundSet.h"
#include "game/level/environment/EnvironmentManager.h"

REGISTER(BattleMusic);

void BattleMusic::OnCreate() {
    onLoadLevel->Register(this, &BattleMusic::PlayPlace);
    onGameplayEnd->Register(this, &BattleMusic::PlayPlace);
    finalBoss->onChange.Register(this, &BattleMusic::PlayBoss);
}

void BattleMusic::PlayPlace() {
    auto* place = places->GetPropsData(places->CurrentLevelEnvironment());
    if (auto* audio = KV_AudioManager::I(); audio && place && place->Music) audio->SetDefaultBackground(place->Music);
}

void BattleMusic::PlayBoss() {
    if (auto* audio = KV_AudioManager::I(); audio && finalBoss->GetValue()) audio->SetDefaultBackground(bossMusic);
}

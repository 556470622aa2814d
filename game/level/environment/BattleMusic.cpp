#include "game/level/environment/BattleMusic.h"
#include "engine/data/Registry.h"
#include "game/audio_fx/sound/KV_AudioManager.h"
#include "game/audio_fx/sound/KV_SoundSet.h"
#include "game/core/RunBoard.h"
#include "game/level/BattleBoard.h"
#include "game/level/environment/EnvironmentManager.h"

REGISTER(BattleMusic);

void BattleMusic::OnCreate() {
    TheRun().afterLoadingLevel->Register(this, &BattleMusic::PlayPlace);
    TheRun().onGameplayEnd->Register(this, &BattleMusic::PlayPlace);
    TheBattle().currentSlot->onChange.Register(this, &BattleMusic::PlayPlace);
    TheBattle().finalBoss->onChange.Register(this, &BattleMusic::PlayBoss);
}

/// It is quiet before the first wave and after the boss, and all instruments play to the last wave.
void BattleMusic::PlayPlace() {
    const int waves = TheBattle().numberOfSlots->GetValue(), wave = TheBattle().currentSlot->GetValue();
    const float rise = TheRun().IsPlaying() && waves > 1 ? float(wave) / float(waves - 1) : 0;
    auto* place = places->GetPropsData(places->CurrentLevelEnvironment());
    if (auto* audio = KV_AudioManager::I(); audio && place && place->Music) audio->SetDefaultBackground(place->Music, rise);
}

void BattleMusic::PlayBoss() {
    if (auto* audio = KV_AudioManager::I(); audio && TheBattle().finalBoss->GetValue()) audio->SetDefaultBackground(bossMusic, 1);
}

#include "game/level/environment/BattleMusic.h"
#include "engine/data/Registry.h"
#include "game/audio_fx/sound/KV_AudioManager.h"
#include "game/audio_fx/sound/KV_SoundSet.h"
#include "game/core/RunBoard.h"
#include "game/level/BattleBoard.h"
#include "game/level/enemies/EnemyController.h"
#include "game/level/environment/EnvironmentManager.h"
#include "game/level/run/LevelEnemies.h"

REGISTER(BattleMusic);

void BattleMusic::OnCreate() {
    TheRun().afterLoadingLevel->Register(this, &BattleMusic::PlayPlace);
    TheRun().onGameplayEnd->Register(this, &BattleMusic::PlayPlace);
    TheBattle().currentSlot->onChange.Register(this, &BattleMusic::PlayPlace);
    TheBattle().finalBoss->onChange.Register(this, &BattleMusic::PlayBoss);
}

/// A boss who flees is beaten, too.
static bool HasBeaten(const Ref<SceneObject>& boss) {
    auto* target = boss ? boss->Get<EnemyTarget>() : nullptr;
    return target && target->IsBeaten();
}

/// Few instruments play before the first wave and after the boss, all of them during the last wave.
void BattleMusic::PlayPlace() {
    const int waves = TheBattle().numberOfSlots->GetValue(), wave = TheBattle().currentSlot->GetValue();
    const float rise = TheRun().IsPlaying() && waves > 1 ? float(wave) / float(waves - 1) : 0;
    auto* place = places->GetPropsData(places->CurrentLevelEnvironment());
    const Ref<KV_SoundSet> ending = HasBeaten(TheBattle().finalBoss->GetValue()) ? bossEnd.Get() : nullptr;
    if (auto* audio = KV_AudioManager::I(); audio && place && place->Music) audio->SetDefaultBackground(place->Music, rise, ending);
}

/// How many instruments play for a boss: more once he is hurt, and all when a third of his health is left. A vault has all at once.
static float RiseOf(const SceneObject& boss) {
    auto* giant = boss.Get<EnemyController>();
    const float health = giant ? giant->HealthPercent() : 0;
    return health > 0.8f ? 0 : health > 0.34f ? 0.5f : 1;
}

void BattleMusic::PlayBoss() {
    auto boss = TheBattle().finalBoss->GetValue();
    if (!boss) return;
    bossRise = RiseOf(*boss);
    if (auto* audio = KV_AudioManager::I()) audio->SetDefaultBackground(bossMusic, bossRise);
}

/// In decibels. A boss's own music isn't lowered.
float BattleMusic::GetLevel() const {
    constexpr int crowd = 10;
    if (!TheRun().IsPlaying() || TheBattle().finalBoss->View() || enemies->CountFighting() == 0) return 0;
    return enemies->CountFighting() > crowd ? -6 : -3;
}

void BattleMusic::OnFrame() {
    if (auto* audio = KV_AudioManager::I()) audio->SetMusicLevel(GetLevel());
    auto& boss = TheBattle().finalBoss->View();
    if (boss && TheRun().IsPlaying() && !HasBeaten(boss) && RiseOf(*boss) != bossRise) PlayBoss();
}

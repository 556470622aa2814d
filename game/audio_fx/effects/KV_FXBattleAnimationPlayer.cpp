#include "game/audio_fx/effects/KV_FXBattleAnimationPlayer.h"
#include "engine/data/Registry.h"
#include "game/level/speed/GameSpeed.h"

REGISTER(KV_FXBattleAnimationPlayer);

void KV_FXBattleAnimationPlayer::OnEnable() {
    if (gameSpeed) gameSpeed->Register(this, &KV_FXBattleAnimationPlayer::OnGameSpeedChanged);
}
void KV_FXBattleAnimationPlayer::OnDisable() {
    if (gameSpeed) gameSpeed->Unregister(this, &KV_FXBattleAnimationPlayer::OnGameSpeedChanged);
}

Routine KV_FXBattleAnimationPlayer::Wait(float seconds) {
    for (float elapsed = 0; elapsed < seconds; elapsed += BattleDelta(gameSpeed)) co_await NextFrame{};
}

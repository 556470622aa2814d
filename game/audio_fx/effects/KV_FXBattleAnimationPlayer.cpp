/*
 * Ties the player to the speed of the battle, by listening to battleSpeed while enabled and by
 * waiting in battle time.
 */
#include "game/audio_fx/effects/KV_FXBattleAnimationPlayer.h"
#include "engine/data/Registry.h"
#include "game/level/BattleBoard.h"
#include "game/level/GameSpeed.h"

REGISTER(KV_FXBattleAnimationPlayer);

void KV_FXBattleAnimationPlayer::OnEnable() {
    TheBattle().battleSpeed->Register(this, &KV_FXBattleAnimationPlayer::OnGameSpeedChanged);
}
void KV_FXBattleAnimationPlayer::OnDisable() {
    TheBattle().battleSpeed->Unregister(this, &KV_FXBattleAnimationPlayer::OnGameSpeedChanged);
}

Routine KV_FXBattleAnimationPlayer::Wait(float seconds) {
    // Adds up BattleDelta frame by frame, so a change of speed also affects a wait under way. Zero
    // seconds end without waiting for a frame.
    for (float elapsed = 0; elapsed < seconds; elapsed += BattleDelta()) co_await NextFrame{};
}

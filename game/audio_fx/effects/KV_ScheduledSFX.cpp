/*
 * Moves a timer on in battle time and plays each sound once when its time has come.
 */
#include "game/audio_fx/effects/KV_ScheduledSFX.h"
#include "engine/data/Registry.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/audio_fx/sound/KV_SoundSet.h"
#include "game/level/GameSpeed.h"

REGISTER(KV_ScheduledSFX);

void KV_ScheduledSFX::StartSchedule(bool resetPlayed) {
    timer = 0;
    // Without this, sounds already played stay silent in the new run.
    if (resetPlayed) played.clear();
}
void KV_ScheduledSFX::ResetAndRestart() {
    StartSchedule(true);
    SetEnabled(true);
}

void KV_ScheduledSFX::OnFrame() {
    timer += BattleDelta(gameSpeed);
    // New entries are false, so after a clear all sounds are due again.
    played.resize(sounds.size());
    for (std::size_t i = 0; i < sounds.size(); ++i) {
        // A long frame may pass several times at once; all those sounds then play together.
        if (played[i] || sounds[i].time > timer) continue;
        played[i] = true;
        KV_AudioHelper::Play(sounds[i].soundSet);
    }
}

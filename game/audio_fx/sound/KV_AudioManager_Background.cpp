// The music, and the moments that silence it.
#include "engine/audio/AudioMixer.h"
#include "engine/system/Log.h"
#include "game/audio_fx/sound/KV_AudioManager.h"
#include "game/audio_fx/sound/KV_AudioPoolObject.h"
#include "game/audio_fx/sound/KV_SoundSet.h"

void KV_AudioManager::PlayDefaultBackground() { Play(defaultBackgroundSound, true, false); }
void KV_AudioManager::ChangeBackground(const Ref<KV_SoundSet>& set) { if (set && isBackgroundEnabled) CrossfadeBackground(*set); }

KV_PlayingAudio KV_AudioManager::PlayBackground(const Request& request) {
    if (!isBackgroundEnabled) {
        if (showLogs) Log::Info("AudioManager: Background disabled by user. Skipping play.");
        return {};
    }
    Live* current = Find(background.GetId());
    if (!current) return background = Start(request).handle;
    AudioSource& source = *current->place->Source;
    if (source.clip != request.clip || !source.IsPlaying()) CrossfadeBackground(request.set);
    else if (showLogs) Log::Info("AudioManager: Same background already playing, ignoring.");
    return background;
}

void KV_AudioManager::CrossfadeBackground(const KV_SoundSet& set) {
    const Ref<AudioClip> clip = set.GetSound();
    if (!clip) return;
    CompleteBackgroundFade();
    Live* old = Find(background.GetId());
    Fade next;
    bool pausesWithGameState = false;
    if (old) {
        next.outId = background.GetId();
        next.fromVolume = old->place->Source->volume;
        pausesWithGameState = std::exchange(old->pausesWithGameState, false);
    }
    Live& live = Start({set, clip, KV_SoundType::Background, true, pausesWithGameState});
    next.inId = live.handle.GetId();
    next.toVolume = std::exchange(live.place->Source->volume, 0.f);
    background = live.handle;
    fade = next;
}

/// In true time: it goes on while the game is paused.
void KV_AudioManager::UpdateBackgroundFade() {
    fade->elapsed += Time::UnscaledDelta();
    const float share = std::min(fade->elapsed / fadeSeconds, 1.f);
    if (Live* out = Find(fade->outId)) out->place->Source->volume = fade->fromVolume * (1 - share);
    if (Live* in = Find(fade->inId)) in->place->Source->volume = fade->toVolume * share;
    if (share >= 1) CompleteBackgroundFade();
}

void KV_AudioManager::CompleteBackgroundFade() {
    if (!fade) return;
    const Fade done = *std::exchange(fade, std::nullopt);
    if (Live* in = Find(done.inId)) in->place->Source->volume = done.toVolume;
    End(done.outId);
}

void KV_AudioManager::StartIsolation(float seconds) {
    isolatedSeconds = seconds;
    SetDucking(AudioMixer::silence);
}
void KV_AudioManager::EndIsolation() {
    isolatedSeconds = 0;
    SetDucking(0);
}
void KV_AudioManager::SetDucking(float decibels) {
    if (!gameMixer) return;
    gameMixer->SetParameter("SFX", decibels);
    gameMixer->SetParameter("Background", decibels);
}

// The music, and the Isolated sounds that silence it.
#include "engine/audio/AudioMixer.h"
#include "engine/system/Log.h"
#include "game/audio_fx/sound/KV_AudioManager.h"
#include "game/audio_fx/sound/KV_AudioPoolObject.h"
#include "game/audio_fx/sound/KV_SoundSet.h"

void KV_AudioManager::PlayDefaultBackground() { Play(defaultBackgroundSound, true, false); }

/// Of music, the take that fits the fight's rise; of all else, one at random.
Ref<AudioClip> KV_AudioManager::PickClip(const KV_SoundSet& set) const {
    const AudioClips& takes = set.soundsElements;
    if (set.soundType != KV_SoundType::Background || takes.empty()) return set.GetSound();
    return takes[std::lround(std::clamp(rise, 0.f, 1.f) * float(takes.size() - 1))];
}

void KV_AudioManager::SetDefaultBackground(const Ref<KV_SoundSet>& set, float toRise, const Ref<KV_SoundSet>& ending) {
    const Ref<const KV_SoundSet> before = std::exchange(defaultBackgroundSound, set);
    rise = toRise;
    Live* current = Find(background.GetId());
    if (!current) return PlayDefaultBackground();
    if (current->set != before) return;
    StopRoutine(following);
    following = StartRoutine(FollowDefaultBackground(before, before != set ? ending : nullptr));
}

static double SecondsToBeat(const AudioSource& music, double every) {
    return every > 0 ? every - std::fmod(music.GetTime(), every) : 0;
}

/// Starts the new default music at the end of the old piece's bar, or at once if nobody can hear it anyway. If a section of the game has
/// begun its own music meanwhile, that stays.
Routine KV_AudioManager::FollowDefaultBackground(Ref<const KV_SoundSet> heard, Ref<KV_SoundSet> ending) {
    auto music = [this, heard] {
        Live* current = Find(background.GetId());
        return current && current->set == heard ? current->place->Source.Get() : nullptr;
    };
    const double bar = music()->clip->bar;
    if (ending) {
        co_await WaitWhileHeard(SecondsToBeat(*music(), bar / 4));
        if (!music()) co_return;
        CompleteBackgroundFade();
        music()->volume = 0;
        const KV_PlayingAudio end = PlayEffect({*ending, ending->GetSound(), ending->soundType, false, false});
        while (end.IsAlive() && isolatedSeconds <= 0) co_await NextFrame{};
    } else {
        co_await WaitWhileHeard(std::fmod(SecondsToBeat(*music(), bar) - fadeSeconds + bar, bar));
    }
    if (music()) PlayDefaultBackground();
}

/// Waits in real time. An Isolated sound ends the wait, since the music can't be heard then.
Routine KV_AudioManager::WaitWhileHeard(double seconds) {
    for (; seconds > 0 && isolatedSeconds <= 0; seconds -= Time::UnscaledDelta()) co_await NextFrame{};
}

void KV_AudioManager::ChangeBackground(const Ref<KV_SoundSet>& set) { if (set && isBackgroundEnabled) CrossfadeBackground(*set); }

KV_PlayingAudio KV_AudioManager::PlayBackground(const Request& request) {
    if (!isBackgroundEnabled) {
        if (showLogs) Log::Info("AudioManager: Background disabled by user. Skipping play.");
        return {};
    }
    Live* current = Find(background.GetId());
    if (!current) return background = Start(request).handle;
    AudioSource& source = *current->place->Source;
    const bool isHeard = source.IsPlaying() && (fade || source.volume > 0);  // an ending may have silenced it
    if (source.clip != request.clip || !isHeard) CrossfadeBackground(request.set);
    else if (showLogs) Log::Info("AudioManager: Same background already playing, ignoring.");
    return background;
}

void KV_AudioManager::CrossfadeBackground(const KV_SoundSet& set) {
    const Ref<AudioClip> clip = PickClip(set);
    if (!clip) return;
    CompleteBackgroundFade();
    Live* old = Find(background.GetId());
    Fade next;
    bool pausesWithGameState = false;
    const double place = old && old->set == &set ? old->place->Source->GetTime() : PlaceToBegin(*clip);  // another take goes on at the same place
    if (old) {
        next.outId = background.GetId();
        next.fromVolume = old->place->Source->volume;
        pausesWithGameState = std::exchange(old->pausesWithGameState, false);
    }
    Live& live = Start({set, clip, KV_SoundType::Background, true, pausesWithGameState});
    next.inId = live.handle.GetId();
    next.toVolume = std::exchange(live.place->Source->volume, 0.f);
    live.place->Source->SetTime(place);
    background = live.handle;
    fade = next;
}

/// Where in the clip the music begins. It is chosen as if the music had gone on unheard: otherwise players would always hear its
/// beginning, and never its end. A phrase of four bars begins when the fade or an Isolated sound is over.
double KV_AudioManager::PlaceToBegin(const AudioClip& clip) const {
    if (!clip.IsMusic()) return 0;
    const double phrase = 4 * clip.bar, begins = std::ceil(Time::Unscaled() / phrase) * phrase;
    return std::fmod(begins + clip.length - std::max(fadeSeconds, isolatedSeconds), clip.length);
}

/// The fade runs in real time: it goes on while the game is paused.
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

void KV_AudioManager::FollowMusicLevel() {
    constexpr float decibelsASecond = 5;
    const float step = decibelsASecond * Time::UnscaledDelta(), way = wantedMusicLevel - musicLevel;
    if (way != 0) ShowMusicLevel(musicLevel + std::clamp(way, -step, step));
}

/// Sets the level on the music's group: the mixer's parameters are for what silences all sounds (SetDucking).
void KV_AudioManager::ShowMusicLevel(float decibels) {
    musicLevel = decibels;
    if (auto* group = mixerGroups.Find("Background")) (*group)->decibels = decibels;
}
void KV_AudioManager::SetDucking(float decibels) {
    if (!gameMixer) return;
    gameMixer->SetParameter("SFX", decibels);
    gameMixer->SetParameter("Background", decibels);
}

#include "game/audio_fx/sound/KV_AudioManager.h"
#include "engine/audio/AudioMixer.h"
#include "engine/data/EnumNames.h"
#include "engine/data/Registry.h"
#include "engine/object/World.h"
#include "engine/system/Log.h"
#include "engine/time/Routine.h"
#include "game/audio_fx/sound/KV_AudioPoolObject.h"
#include "game/audio_fx/sound/KV_SoundSet.h"
#include "game/core/library/Utility.h"
#include "game/core/types.h"
#include "game/level/GameSpeed.h"
#include "game/save/KV_SaveGroup.h"

REGISTER(KV_AudioManager);

namespace {
struct LiveAudioManager {
    Ref<KV_AudioManager> manager;
};
constexpr const char* fxKey = "SoundsEffects";
constexpr const char* backgroundKey = "SoundBackground";
}  // namespace

KV_AudioManager* KV_AudioManager::I() { return Statics<LiveAudioManager>().manager.Get(); }

void KV_AudioManager::OnCreate() {
    if (I()) return Destroy(GetObject());
    Statics<LiveAudioManager>().manager = this;
    poolRoot = &TheWorld().Create("AudioPool", &GetObject());
    for (int i = 0; i < initialPoolSize; ++i) pool.push_back(CreatePlace());
    battleSpeed->Register(this, &KV_AudioManager::OnGameSpeedChanged);
    if (gameState) gameState->onChange.Register(this, &KV_AudioManager::OnGameStateChanged);
    if (playerConfigs) {
        isFxEnabled = playerConfigs->Get(fxKey, true);
        isBackgroundEnabled = playerConfigs->Get(backgroundKey, true);
    }
    if (showLogs) Log::Info("AudioManager: Prefs loaded FX={0} BG={1}", Utility::WordFor(isFxEnabled), Utility::WordFor(isBackgroundEnabled));
    if (playAwake) PlayDefaultBackground();
}

void KV_AudioManager::OnDestroy() {
    if (isolatedSeconds > 0) EndIsolation();  // the mixer and its groups outlive the scene
    if (I() == this) ShowMusicLevel(0);
    StopAll();
    if (I() == this) Statics<LiveAudioManager>().manager = nullptr;
}

void KV_AudioManager::OnFrame() {
    const float delta = Time::Delta();
    auto needsCare = [](const Live& live) {  // most need nothing
        return live.handle.sound->onUpdate.HasHandlers() || (!live.place->Source->loop && !live.place->Source->IsPlaying());
    };
    idsNow.clear();
    for (Live& live : sounds)
        if (needsCare(live)) idsNow.push_back(live.handle.GetId());
    for (int id : idsNow) {
        if (Live* live = Find(id); live && live->handle.GetStatus() == KV_AudioStatus::Playing)
            live->handle.sound->onUpdate.Raise(KV_PlayingAudio(live->handle), delta);
        if (Live* live = Find(id); live && !live->place->Source->loop && !live->place->Source->IsPlaying()) Stop(id);
    }
    if (isolatedSeconds > 0 && (isolatedSeconds -= Time::UnscaledDelta()) <= 0) EndIsolation();
    if (fade) UpdateBackgroundFade();
    FollowMusicLevel();
}

// ---- beginning a sound

KV_PlayingAudio KV_AudioManager::Play(const Ref<KV_SoundSet>& set, bool loop, bool pauseWithGameState) {
    const Ref<AudioClip> clip = set ? PickClip(*set) : nullptr;
    if (!clip) return {};
    const Request request{*set, clip, set->soundType, loop, pauseWithGameState};
    return request.type == KV_SoundType::Background ? PlayBackground(request) : PlayEffect(request);
}

KV_PlayingAudio KV_AudioManager::PlayBeside(const Ref<KV_SoundSet>& set) {
    const Ref<AudioClip> clip = set ? set->GetSound() : nullptr;
    return clip ? PlayEffect({*set, clip, set->soundType, false, false, true}) : KV_PlayingAudio();
}

KV_PlayingAudio KV_AudioManager::PlayEffect(const Request& request) {
    if (!isFxEnabled) {
        if (showLogs) Log::Info("AudioManager: FX disabled by user. Skipping play.");
        return {};
    }
    if (IsCrowded(request)) return {};
    if (!EnsureSlotAvailable()) {
        if (showLogs) Log::Info("AudioManager: Unable to play new sound because all candidates are looping.");
        return {};
    }
    KV_PlayingAudio handle = Start(request).handle;
    if (request.type == KV_SoundType::Isolated && request.set.timeIsolated > 0) StartIsolation(request.set.timeIsolated);
    return handle;
}

/// Whether too many sounds like this one are playing. Those of the hero and of his allies are counted apart; allies never play the same
/// sound twice at once.
bool KV_AudioManager::IsCrowded(const Request& request) const {
    int alike = 0, beside = 0;
    for (const Live& live : sounds) {
        beside += live.isBeside;
        alike += live.isBeside == request.isBeside && &live.set->GetCrowd() == &request.set.GetCrowd();
    }
    if (request.isBeside) return alike > 0 || beside >= maxBeside;
    if (request.set.mostAtOnce == 0) return false;
    return alike >= request.set.mostAtOnce || (!request.loops && request.set.IsTooSoon());
}

/// Stops the oldest sound that doesn't loop if there is no room for a new one; but never an Isolated one, for which all others are silent.
bool KV_AudioManager::EnsureSlotAvailable() {
    if (CurrentGeneralCount() < maxConcurrent) return true;
    auto oldest = std::ranges::find_if(sounds, [](Live& live) {
        return live.handle.GetType() != KV_SoundType::Background && live.handle.GetType() != KV_SoundType::Isolated && !live.place->Loop;
    });
    if (oldest == sounds.end()) return false;
    Stop(oldest->handle.GetId());
    return true;
}

KV_AudioManager::Live& KV_AudioManager::Start(const Request& request) {
    Ref<KV_AudioPoolObject> place = GetFromPool();
    place->Id = nextId++;
    place->Type = request.type;
    place->Loop = request.loops;
    place->FollowsGameSpeed = request.set.followGameSpeed;

    AudioSource& source = *place->Source;
    source.clip = request.clip;
    source.loop = request.loops;
    source.volume = std::clamp(request.set.volume, 0.f, 1.f) * (request.isBeside ? besideVolume : 1);
    source.pitch = place->FollowsGameSpeed ? battleSpeed->GetValue() : 1;
    if (!request.isBeside && !request.loops) source.pitch *= request.set.Begin();
    if (auto* group = mixerGroups.Find(std::string(EnumName(request.type)))) source.group = *group;

    Live& live = sounds.emplace_back(Live{KV_PlayingAudio(*this, *place), place, &request.set, request.pausesWithGameState, request.isBeside});
    Resume(place->Id);
    if (request.pausesWithGameState && !IsStatePlaying()) Pause(place->Id);
    if (showLogs) Log::Info("AudioManager: Play id={0} type={1} loop={2}", place->Id, EnumName(request.type), Utility::WordFor(request.loops));
    return live;
}

Ref<KV_AudioPoolObject> KV_AudioManager::CreatePlace() {
    SceneObject& object = TheWorld().Create("PooledAudio", poolRoot.Get());
    auto& place = object.Add<KV_AudioPoolObject>();
    object.SetActive(false);
    return &place;
}

Ref<KV_AudioPoolObject> KV_AudioManager::GetFromPool() {
    if (pool.empty()) pool.push_back(CreatePlace());
    Ref<KV_AudioPoolObject> place = pool.front();
    pool.erase(pool.begin());
    place->GetObject().SetActive(true);
    return place;
}

// ---- commands of its handle

KV_AudioManager::Live* KV_AudioManager::Find(int id) {
    auto found = std::ranges::find(sounds, id, [](Live& live) { return live.handle.GetId(); });
    return found == sounds.end() ? nullptr : &*found;
}

int KV_AudioManager::CurrentGeneralCount() const {
    return int(std::ranges::count_if(sounds, [](auto& live) { return live.handle.GetType() != KV_SoundType::Background; }));
}

/// Every blow makes a sound, so the handle's memory is taken from a pool, as that of a routine's frame.
KV_PlayingAudio::KV_PlayingAudio(KV_AudioManager& manager, const KV_AudioPoolObject& place)
    : sound(std::allocate_shared<Sound>(std::pmr::polymorphic_allocator<Sound>(&frameMemory))) {
    sound->id = place.Id;
    sound->type = place.Type;
    sound->loops = place.Loop;
    sound->followsGameSpeed = place.FollowsGameSpeed;
    sound->manager = &manager;
}
void KV_PlayingAudio::Play() const { if (IsAlive() && sound->manager) sound->manager->Resume(sound->id); }
void KV_PlayingAudio::Pause() const { if (IsAlive() && sound->manager) sound->manager->Pause(sound->id); }
void KV_PlayingAudio::Stop() const { if (IsAlive() && sound->manager) sound->manager->Stop(sound->id); }
void KV_PlayingAudio::SetVolume(float share) const { if (IsAlive() && sound->manager) sound->manager->SetVolume(sound->id, share); }

void KV_AudioManager::Resume(int id) {
    Live* live = Find(id);
    if (!live || live->place->Source->IsPlaying()) return;
    live->place->Source->Play();
    live->handle.sound->status = KV_AudioStatus::Playing;
}
void KV_AudioManager::Pause(int id) {
    Live* live = Find(id);
    if (!live || !live->place->Source->IsPlaying()) return;
    live->place->Source->Pause();
    live->handle.sound->status = KV_AudioStatus::Paused;
}
void KV_AudioManager::SetVolume(int id, float share) {
    if (Live* live = Find(id)) live->place->Source->volume = std::clamp(live->set->volume * share, 0.f, 1.f);
}

bool KV_AudioManager::IsStatePlaying() const { return !gameState || gameState->GetValue() == KV_GameState::Playing; }

void KV_AudioManager::OnGameStateChanged(KV_GameState state) {
    for (Live& live : sounds) {
        if (!live.pausesWithGameState) continue;
        if (state == KV_GameState::Playing) Resume(live.handle.GetId());
        else Pause(live.handle.GetId());
    }
}
void KV_AudioManager::OnGameSpeedChanged(float speed) {
    for (Live& live : sounds) if (live.place->FollowsGameSpeed) live.place->Source->pitch = speed;
}

// ---- ending sounds

void KV_AudioManager::Stop(int id) {
    if (fade && (id == fade->outId || id == fade->inId)) CompleteBackgroundFade();
    End(id);
}

/// Cleans up before it raises onStop, since its listeners may start the next sound.
void KV_AudioManager::End(int id) {
    Live* live = Find(id);
    if (!live) return;
    const Live ended = *live;
    sounds.erase(sounds.begin() + (live - sounds.data()));
    if (background == ended.handle) background = {};
    ended.place->Clear();
    ended.place->GetObject().SetActive(false);
    pool.push_back(ended.place);
    ended.handle.sound->status = KV_AudioStatus::Stopped;
    ended.handle.sound->isAlive = false;
    ended.handle.sound->onStop.Raise(ended.handle);
}

template <class Matches>
void KV_AudioManager::StopEach(Matches matches) {
    std::vector<int> ids;
    for (Live& live : sounds) if (matches(live.handle.GetType())) ids.push_back(live.handle.GetId());
    for (int id : ids) Stop(id);
}
void KV_AudioManager::StopAll() { StopEach([](KV_SoundType) { return true; }); }
void KV_AudioManager::StopAllByType(KV_SoundType type) { StopEach([&](KV_SoundType one) { return one == type; }); }
void KV_AudioManager::StopAllFX() { StopEach([](KV_SoundType type) { return type != KV_SoundType::Background; }); }
void KV_AudioManager::StopAllBackground() { StopAllByType(KV_SoundType::Background); }

// ---- the player's switches

void KV_AudioManager::SetFxEnabled(bool isOn) {
    if (std::exchange(isFxEnabled, isOn) == isOn) return;
    if (!isOn) StopAllFX();
    if (playerConfigs) playerConfigs->Set(fxKey, isOn, false);
    OnChangeAudioFXStatus.Raise(isOn);
}
void KV_AudioManager::SetBackgroundEnabled(bool isOn) {
    if (std::exchange(isBackgroundEnabled, isOn) == isOn) return;
    if (isOn) PlayDefaultBackground();
    else StopAllBackground();
    if (playerConfigs) playerConfigs->Set(backgroundKey, isOn, false);
    OnChangeAudioBackgroundStatus.Raise(isOn);
}

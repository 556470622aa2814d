// Every sound of the game goes through the one audio manager. It plays from a pool of sources, lets so many sounds live at
// once and no more, crossfades the music and lets it rise with the fight, silences all else for a great moment, and keeps the
// player's two switches. Others call KV_AudioHelper.
#pragma once
#include "engine/object/Component.h"
#include "engine/shared/SharedVariable.h"
#include "game/audio_fx/sound/KV_PlayingAudio.h"
#include <optional>

class AudioClip;
class AudioMixer;
class AudioMixerGroup;
class GameSpeed;
class KV_AudioPoolObject;
class KV_SaveGroup;
class KV_SoundSet;
enum class KV_GameState;

class KV_AudioManager : public Component {
public:
    static KV_AudioManager* I();  // none while no scene has one

    Usual<AudioMixer> gameMixer;  // its parameters "SFX" and "Background" are turned down for a great moment
    Usual<GameSpeed> battleSpeed;
    Usual<KV_SaveGroup> playerConfigs;
    Usual<SharedVariable<KV_GameState>> gameState;
    bool playAwake = false;  // the default music, when it is created
    Ref<KV_SoundSet> defaultBackgroundSound;
    int maxConcurrent = 24;  // without the music
    int maxBeside = 2;       // of those who fight beside the hero, each with another weapon
    float besideVolume = 0.5f;
    OrderedMap<std::string, Ref<AudioMixerGroup>> mixerGroups;  // by the names of KV_SoundType
    int initialPoolSize = 16;
    bool showLogs = false;

    Event<bool> OnChangeAudioFXStatus, OnChangeAudioBackgroundStatus;

    KV_PlayingAudio Play(const Ref<KV_SoundSet>&, bool loop, bool pauseWithGameState);
    KV_PlayingAudio PlayBeside(const Ref<KV_SoundSet>&);
    void PlayDefaultBackground();
    /// If the old one is heard, the new one follows at the end of a bar. Music of several takes goes from the first to the last
    /// of them as the fight rises from 0 to 1. With an ending the old one breaks off at the next beat, and that is played first.
    void SetDefaultBackground(const Ref<KV_SoundSet>&, float rise = 0, const Ref<KV_SoundSet>& ending = nullptr);
    void ChangeBackground(const Ref<KV_SoundSet>&);
    void SetMusicLevel(float decibels) { wantedMusicLevel = decibels; }  // it goes there slowly: a fight is louder than its music
    void StopAllByType(KV_SoundType);
    void StopAll();
    void StopAllFX();
    void StopAllBackground();

    bool IsFxEnabled() const { return isFxEnabled; }
    bool IsBackgroundEnabled() const { return isBackgroundEnabled; }
    void SetFxEnabled(bool);
    void SetBackgroundEnabled(bool);
    int CurrentGeneralCount() const;  // live sounds without the music

    FIELDS(KV_AudioManager, Component, gameMixer, battleSpeed, playerConfigs, gameState, playAwake, defaultBackgroundSound,
           maxConcurrent, maxBeside, besideVolume, mixerGroups, initialPoolSize, showLogs)
    OPERATIONS(KV_AudioManager, PlayDefaultBackground, ChangeBackground, StopAllByType, StopAll, StopAllFX, StopAllBackground,
               SetFxEnabled, SetBackgroundEnabled)

protected:
    void OnCreate() override;
    void OnFrame() override;
    void OnDestroy() override;
    int GetOrder() const override { return -50; }

private:
    friend class KV_PlayingAudio;
    /// A sound from its request to its end.
    struct Live {
        KV_PlayingAudio handle;
        Ref<KV_AudioPoolObject> place;
        Ref<const KV_SoundSet> set;
        bool pausesWithGameState = false, isBeside = false;
    };
    struct Request {
        const KV_SoundSet& set;
        Ref<AudioClip> clip;
        KV_SoundType type;
        bool loops, pausesWithGameState, isBeside = false;
    };
    /// The change from one piece of music to the next.
    struct Fade {
        int outId = -1, inId = -1;
        float fromVolume = 0, toVolume = 0, elapsed = 0;
    };
    static constexpr float fadeSeconds = 1;

    Live* Find(int id);
    template <class Matches> void StopEach(Matches);
    void Resume(int id);
    void Pause(int id);
    void Stop(int id);
    void End(int id);
    void SetVolume(int id, float share);

    Ref<AudioClip> PickClip(const KV_SoundSet&) const;
    KV_PlayingAudio PlayBackground(const Request&);
    KV_PlayingAudio PlayEffect(const Request&);
    Live& Start(const Request&);
    bool EnsureSlotAvailable();
    bool IsCrowded(const Request&) const;
    Ref<KV_AudioPoolObject> GetFromPool();
    Ref<KV_AudioPoolObject> CreatePlace();
    bool IsStatePlaying() const;

    Routine FollowDefaultBackground(Ref<const KV_SoundSet> heard, Ref<KV_SoundSet> ending);
    Routine WaitWhileHeard(double seconds);
    void CrossfadeBackground(const KV_SoundSet&);
    double PlaceToBegin(const AudioClip&) const;
    void UpdateBackgroundFade();
    void CompleteBackgroundFade();
    void StartIsolation(float seconds);
    void EndIsolation();
    void SetDucking(float decibels);
    void FollowMusicLevel();
    void ShowMusicLevel(float decibels);
    void OnGameSpeedChanged(float speed);
    void OnGameStateChanged(KV_GameState);

    std::vector<Live> sounds;  // the oldest first
    std::vector<int> idsNow;   // kept for its memory
    std::vector<Ref<KV_AudioPoolObject>> pool;  // the first is the next
    Ref<SceneObject> poolRoot;
    int nextId = 1;
    KV_PlayingAudio background;  // the current one
    Routines::Id following = 0;  // waits for its next bar
    std::optional<Fade> fade;
    float rise = 0;              // of the fight that the default music follows
    float musicLevel = 0, wantedMusicLevel = 0;
    float isolatedSeconds = 0;   // left, in true time: a pause doesn't keep all else silent
    bool isFxEnabled = true, isBackgroundEnabled = true;
};

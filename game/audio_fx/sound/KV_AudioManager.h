// Plays every sound of the game. It has a pool of sources and a limit for sounds at the same time, crossfades the music and lets it rise
// with the fight, silences all else during an Isolated sound, and keeps the player's two switches, for effects and for music. To play a
// sound, call KV_AudioHelper.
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
    static KV_AudioManager* I();  // nullptr while no scene has one

    Usual<AudioMixer> gameMixer;  // its parameters "SFX" and "Background" are turned down during an Isolated sound
    Usual<GameSpeed> battleSpeed;
    Usual<KV_SaveGroup> playerConfigs;
    Usual<SharedVariable<KV_GameState>> gameState;
    bool playAwake = false;  // the default music, when it is created
    Ref<KV_SoundSet> defaultBackgroundSound;
    int maxConcurrent = 24;  // without the music
    int maxBeside = 2;       // sounds of allies beside the hero, each of another weapon
    float besideVolume = 0.5f;
    OrderedMap<std::string, Ref<AudioMixerGroup>> mixerGroups;  // by the names of KV_SoundType
    int initialPoolSize = 16;
    bool showLogs = false;

    Event<bool> OnChangeAudioFXStatus, OnChangeAudioBackgroundStatus;

    KV_PlayingAudio Play(const Ref<KV_SoundSet>&, bool loop, bool pauseWithGameState);
    KV_PlayingAudio PlayBeside(const Ref<KV_SoundSet>&);
    void PlayDefaultBackground();
    /// Changes the default music. If the old piece is playing, the new one follows at the end of a bar. With an `ending`, the old piece breaks
    /// off at the next beat, and the ending is played first. Of music with several takes, `rise` picks one: from the first, for 0, to the
    /// last, for 1, as the fight rises.
    void SetDefaultBackground(const Ref<KV_SoundSet>&, float rise = 0, const Ref<KV_SoundSet>& ending = nullptr);
    void ChangeBackground(const Ref<KV_SoundSet>&);
    void SetMusicLevel(float decibels) { wantedMusicLevel = decibels; }  // reached slowly; keeps the music below the noise of a fight
    void StopAllByType(KV_SoundType);
    void StopAll();
    void StopAllFX();
    void StopAllBackground();

    bool IsFxEnabled() const { return isFxEnabled; }
    bool IsBackgroundEnabled() const { return isBackgroundEnabled; }
    void SetFxEnabled(bool);
    void SetBackgroundEnabled(bool);
    int CurrentGeneralCount() const;  // of playing sounds, without the music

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
    std::vector<int> idsNow;   // a member only to reuse its memory
    std::vector<Ref<KV_AudioPoolObject>> pool;  // the first one is used next
    Ref<SceneObject> poolRoot;
    int nextId = 1;
    KV_PlayingAudio background;  // the current music
    Routines::Id following = 0;  // the routine that waits for the music's next bar
    std::optional<Fade> fade;
    float rise = 0;              // of the fight that the default music follows
    float musicLevel = 0, wantedMusicLevel = 0;
    float isolatedSeconds = 0;   // that are left of an Isolated sound; in real time, so that a pause doesn't prolong the silence
    bool isFxEnabled = true, isBackgroundEnabled = true;
};

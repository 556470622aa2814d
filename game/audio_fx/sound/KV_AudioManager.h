// Every sound of the game goes through the one audio manager. It plays from a pool of sources, lets so many sounds live at
// once and no more, crossfades the music, silences all else for a great moment, and keeps the player's two switches.
// Others call KV_AudioHelper.
#pragma once
#include "engine/object/Component.h"
#include "engine/shared/SharedVariable.h"
#include "game/audio_fx/sound/KV_PlayingAudio.h"
#include <deque>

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

    Ref<AudioMixer> gameMixer;  // its parameters "SFX" and "Background" are turned down for a great moment
    Ref<GameSpeed> gameSpeed;
    Ref<KV_SaveGroup> playerConfigsSave;
    Ref<SharedVariable<KV_GameState>> gameState;
    bool playAwake = false;  // the default music, when it is created
    Ref<KV_SoundSet> defaultBackgroundSound;
    int maxConcurrent = 24;  // without the music
    OrderedMap<std::string, Ref<AudioMixerGroup>> mixerGroups;  // by the names of KV_SoundType
    int initialPoolSize = 16;
    bool showLogs = false;

    Event<bool> OnChangeAudioFXStatus, OnChangeAudioBackgroundStatus;

    KV_PlayingAudio Play(const Ref<KV_SoundSet>&, bool loop, bool pauseWithGameState);
    void PlayDefaultBackground();
    void ChangeBackground(const Ref<KV_SoundSet>&);
    void StopAllByType(KV_SoundType);
    void StopAll();
    void StopAllFX();
    void StopAllBackground();

    bool IsFxEnabled() const { return isFxEnabled; }
    bool IsBackgroundEnabled() const { return isBackgroundEnabled; }
    void SetFxEnabled(bool);
    void SetBackgroundEnabled(bool);
    int CurrentGeneralCount() const { return 0; }

    FIELDS(KV_AudioManager, Component, gameMixer, gameSpeed, playerConfigsSave, gameState, playAwake, defaultBackgroundSound,
           maxConcurrent, mixerGroups, initialPoolSize, showLogs)
    OPERATIONS(KV_AudioManager, PlayDefaultBackground, ChangeBackground, StopAllByType, StopAll, StopAllFX, StopAllBackground,
               SetFxEnabled, SetBackgroundEnabled)

private:
    bool isFxEnabled = true, isBackgroundEnabled = true;
};

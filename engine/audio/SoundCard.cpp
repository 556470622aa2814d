#include "engine/audio/SoundCard.h"
#include "engine/audio/AudioClip.h"
#include "engine/system/Log.h"
#define AL_ALEXT_PROTOTYPES
#include <AL/al.h>
#include <AL/alext.h>
#include <SDL2/SDL_audio.h>
#include <filesystem>
#include <sndfile.hh>

static bool HasCard() {
    std::error_code none;
    for (auto& entry : std::filesystem::directory_iterator("/dev/snd", none))
        if (entry.path().filename().string().starts_with("pcm")) return true;
    return false;
}

/// True if a sound server answers. OpenAL looks for one only once, and would miss those that begin later.
static bool HasServer() {
    for (const char* driver : {"pulseaudio", "pipewire"})
        if (!SDL_AudioInit(driver)) {
            SDL_AudioQuit();
            return true;
        }
    return false;
}

SoundCard::SoundCard(int recordRate) : recordRate(recordRate) {
    Open();
    if (!device) Log::Warning("There is no sound card: the game stays silent until there is one.");
}

void SoundCard::Open() {
    if (recordRate) device = alcLoopbackOpenDeviceSOFT(nullptr);
    else if (HasCard() || HasServer()) device = alcOpenDevice(nullptr);
    if (!device) return;
    std::vector<ALCint> wishes{ALC_HRTF_SOFT, ALC_FALSE, ALC_MAX_AUXILIARY_SENDS, 0, ALC_OUTPUT_LIMITER_SOFT, ALC_TRUE};
    if (recordRate)
        wishes.insert(wishes.end(), {ALC_FORMAT_CHANNELS_SOFT, ALC_STEREO_SOFT, ALC_FORMAT_TYPE_SOFT, ALC_FLOAT_SOFT, ALC_FREQUENCY, recordRate});
    wishes.push_back(0);
    context = alcCreateContext(device, wishes.data());
    alcSetThreadContext(context);  // only for this thread: that of an earlier game may still wait for a server that hangs
}

void SoundCard::Close() {
    if (!device) return;
    for (Voice& voice : voices) Free(voice);
    voices.clear();
    for (auto& [_, one] : samples) if (one.buffer) alDeleteBuffers(1, &one.buffer);
    samples.clear();
    alcSetThreadContext(nullptr);
    alcDestroyContext(context);
    alcCloseDevice(std::exchange(device, nullptr));
    isPaused = false;
}

/// Opens the usual device anew when the present one has gone, since a headset was switched off or the sound server has ended. Where there is
/// none, it looks less and less often, at last every five minutes: drivers print errors each time.
void SoundCard::KeepDevice(float seconds) {
    if (!lookForDevice.IsDue(seconds)) return;
    ALCint isThere = 0;
    if (device) alcGetIntegerv(device, ALC_CONNECTED, 1, &isThere);
    if (isThere) return;
    Close();
    Open();
    patience = device ? 1 : std::min(patience * 2, 300.f);
    lookForDevice = Interval(patience);
}

void SoundCard::Pause(bool isNowPaused) {
    if (std::exchange(isPaused, isNowPaused) == isNowPaused) return;
    if (isPaused) alcDevicePauseSOFT(device);
    else alcDeviceResumeSOFT(device);
}

void SoundCard::Play(const PlayedSounds& now) {
    KeepDevice(now.seconds);
    if (!device) return;
    Pause(now.isPaused);
    if (isPaused) return;
    for (Voice& voice : voices) voice.isWanted = false;
    for (const PlayedSound& sound : now.sounds) Follow(sound, now.seconds);
    std::vector<Voice> ended;
    std::erase_if(voices, [&](Voice& voice) {
        if (!HasEnded(voice, now.seconds)) return false;
        ended.push_back(voice);
        return true;
    });
    for (Voice& voice : ended) Free(voice);
}

void SoundCard::Follow(const PlayedSound& sound, float seconds) {
    auto known = std::ranges::find_if(voices, [&](Voice& voice) { return voice.sound.source == sound.source && voice.sound.run == sound.run; });
    Voice* voice = known != voices.end() ? &*known : Begin(sound);
    if (!voice) return;
    voice->isWanted = true;
    SetGain(*voice, sound.gain, seconds);
    alSourcef(voice->voice, AL_PITCH, std::clamp(sound.pitch, 0.05f, 8.f));
    ALint state = 0;
    alGetSourcei(voice->voice, AL_SOURCE_STATE, &state);
    if (sound.isPaused && state == AL_PLAYING) alSourcePause(voice->voice);
    if (!sound.isPaused && (state == AL_PAUSED || state == AL_INITIAL)) alSourcePlay(voice->voice);
    else if (state == AL_PLAYING && sound.isMusic) {
        ALfloat offset = 0;
        alGetSourcef(voice->voice, AL_SEC_OFFSET, &offset);
        musicLag = std::remainder(sound.time - offset, sound.length);
    }
}

/// Sets the volume of a voice. It only rises gradually, so that a sound that was turned down doesn't startle the player.
void SoundCard::SetGain(Voice& voice, float to, float seconds) {
    constexpr float perSecond = 3;
    if (voice.gain >= 0) to = std::min(to, voice.gain + seconds * perSecond);
    voice.gain = to;
    alSourcef(voice.voice, AL_GAIN, to);
}

SoundCard::Voice* SoundCard::Begin(const PlayedSound& sound) {
    const ALuint buffer = FindBuffer(sound);
    if (!buffer) return nullptr;
    Voice voice{sound};
    alGenSources(1, &voice.voice);
    alSourcei(voice.voice, AL_SOURCE_RELATIVE, AL_TRUE);
    alSourcei(voice.voice, AL_BUFFER, ALint(buffer));
    alSourcei(voice.voice, AL_LOOPING, sound.isLoop);
    if (sound.time > 0.1) alSourcef(voice.voice, AL_SEC_OFFSET, FindPlace(sound));  // after SetTime, or if loaded late
    return &voices.emplace_back(voice);
}

/// Where in its clip a sound starts. Music starts with the same lag as the music before it, so that two takes of a piece are in step while
/// one fades into the other.
float SoundCard::FindPlace(const PlayedSound& sound) const {
    return float(sound.isMusic ? std::fmod(sound.time - musicLag + sound.length, sound.length) : sound.time);
}

unsigned SoundCard::FindBuffer(const PlayedSound& sound) {
    const std::string path = AudioClip::GetFile(sound.clip);
    auto [known, isNew] = samples.try_emplace(sound.clip);
    Samples& found = known->second;
    if (isNew && sound.isMusic) found.loading = std::async(std::launch::async, Read, path);
    if (recordRate && found.loading.valid()) found.loading.wait();  // simulated time would run ahead of loading
    const bool isRead = found.loading.valid() && found.loading.wait_for(std::chrono::seconds(0)) == std::future_status::ready;
    if (!isRead && (sound.isMusic || !isNew)) return found.buffer;
    const Waves waves = isRead ? found.loading.get() : Read(path);
    if (waves.samples.empty()) {
        Log::Warning("There is no sound in {}.", path);
        return 0;
    }
    alGenBuffers(1, &found.buffer);
    const ALenum format = waves.channels == 2 ? AL_FORMAT_STEREO16 : AL_FORMAT_MONO16;
    alBufferData(found.buffer, format, waves.samples.data(), ALsizei(waves.samples.size() * 2), waves.rate);
    return found.buffer;
}

SoundCard::Waves SoundCard::Read(const std::string& path) {
    SndfileHandle file(path);
    Waves waves{std::vector<std::int16_t>(std::size_t(file.frames() * file.channels())), file.channels(), file.samplerate()};
    file.read(waves.samples.data(), sf_count_t(waves.samples.size()));
    return waves;
}

/// Whether a voice can be removed. A sound that ended by itself may play to its end, since the game's clock isn't exactly that of
/// the sound card. One that was stopped is muted first and removed a frame later, to avoid a click; music fades out for a second.
bool SoundCard::HasEnded(Voice& voice, float seconds) {
    if (voice.isWanted) return false;
    if (voice.gain <= 0) return true;
    ALint state = 0;
    ALfloat offset = 0;
    alGetSourcei(voice.voice, AL_SOURCE_STATE, &state);
    alGetSourcef(voice.voice, AL_SEC_OFFSET, &offset);
    if (state == AL_STOPPED) return true;
    if (state == AL_PLAYING && !voice.sound.isMusic && offset > voice.sound.length - 0.15f) return false;
    voice.gain = voice.sound.isMusic ? voice.gain - seconds : 0;
    alSourcef(voice.voice, AL_GAIN, std::max(voice.gain, 0.f));
    return false;
}

void SoundCard::Free(const Voice& voice) {
    alDeleteSources(1, &voice.voice);
    if (!voice.sound.isMusic) return;
    if (std::ranges::any_of(voices, [&](Voice& other) { return other.sound.clip == voice.sound.clip && other.voice != voice.voice; })) return;
    if (auto music = samples.find(voice.sound.clip); music != samples.end()) {
        alDeleteBuffers(1, &music->second.buffer);
        samples.erase(music);
    }
}

std::vector<float> SoundCard::Record(double seconds) {
    std::vector<float> heard(std::size_t(seconds * recordRate) * 2);
    alcRenderSamplesSOFT(device, heard.data(), ALCsizei(heard.size() / 2));
    return heard;
}

#include "engine/audio/Speakers.h"
#include "engine/audio/AudioMixer.h"
#include "engine/object/Roster.h"
#include "engine/system/Log.h"
#include "engine/time/Time.h"
#include <AL/al.h>
#include <AL/alc.h>
#include <AL/alext.h>
#include <filesystem>
#include <sndfile.hh>

namespace {
struct CurrentSpeakers {
    Speakers* speakers = nullptr;
};

template <class Function>
Function FindExtension(ALCdevice* device, const char* name) {
    return reinterpret_cast<Function>(alcGetProcAddress(device, name));
}

/// Without a sound card only tries sound servers: the other drivers would print ten lines of errors.
void LeaveOutMissingCards() {
    std::error_code none;
    for (auto& entry : std::filesystem::directory_iterator("/dev/snd", none))
        if (entry.path().filename().string().starts_with("pcm")) return;
    setenv("ALSOFT_DRIVERS", "pulse,pipewire", false);
}

}  // namespace

Speakers* Speakers::Get() { return Statics<CurrentSpeakers>().speakers; }
void Speakers::Set(Speakers* speakers) { Statics<CurrentSpeakers>().speakers = speakers; }

Speakers::Speakers(Output output) : isRecorded(output == Output::Memory) {
    if (!isRecorded) LeaveOutMissingCards();
    opening = std::async(std::launch::async, [this] { Open(); });
    if (isRecorded) opening.wait();
}

bool Speakers::IsReady() const { return opening.wait_for(std::chrono::seconds(0)) == std::future_status::ready; }

void Speakers::Open() {
    if (isRecorded) device = FindExtension<LPALCLOOPBACKOPENDEVICESOFT>(nullptr, "alcLoopbackOpenDeviceSOFT")(nullptr);
    else device = alcOpenDevice(nullptr);
    if (!device) {
        if (!hadDevice) Log::Warning("There is no sound card: the game stays silent.");
        return;
    }
    hadDevice = true;
    std::vector<ALCint> wishes{ALC_HRTF_SOFT, ALC_FALSE, ALC_MAX_AUXILIARY_SENDS, 0, ALC_OUTPUT_LIMITER_SOFT, ALC_TRUE};
    if (isRecorded)
        wishes.insert(wishes.end(), {ALC_FORMAT_CHANNELS_SOFT, ALC_STEREO_SOFT, ALC_FORMAT_TYPE_SOFT, ALC_FLOAT_SOFT, ALC_FREQUENCY, recordRate});
    wishes.push_back(0);
    context = alcCreateContext(device, wishes.data());
    alcMakeContextCurrent(context);
}

Speakers::~Speakers() {
    if (Get() == this) Set(nullptr);
    opening.wait();
    Close();
}

void Speakers::Close() {
    if (!device) return;
    for (Voice& voice : voices) Free(voice);
    voices.clear();
    for (auto& [_, one] : samples) if (one.buffer) alDeleteBuffers(1, &one.buffer);
    samples.clear();
    alcMakeContextCurrent(nullptr);
    alcDestroyContext(context);
    alcCloseDevice(std::exchange(device, nullptr));
}

/// True if the game was heard and no longer is, since a headset was switched off or the sound server has ended. Looks once a second.
bool Speakers::HasLostDevice() {
    if (!hadDevice || isRecorded || !lookForDevice.IsDue()) return false;
    ALCint isThere = 0;
    if (device) alcGetIntegerv(device, ALC_CONNECTED, 1, &isThere);
    return !isThere;
}

void Speakers::Update() {
    if (IsReady() && HasLostDevice())
        opening = std::async(std::launch::async, [this] {
            Close();
            Open();  // now the usual device is another one
        });
    if (!IsOpen()) return;
    for (Voice& voice : voices) voice.isWanted = false;
    for (AudioSource* source : Statics<Roster<AudioSource>>().GetAll())
        if (source && (source->IsPlaying() || source->IsPaused())) Follow(*source);
    std::vector<Voice> ended;
    std::erase_if(voices, [&](Voice& voice) {
        if (!HasEnded(voice)) return false;
        ended.push_back(voice);
        return true;
    });
    for (Voice& voice : ended) Free(voice);
}

void Speakers::Follow(const AudioSource& source) {
    auto known = std::ranges::find_if(voices, [&](Voice& voice) { return voice.source == source.id && voice.run == source.GetRun(); });
    Voice* voice = known != voices.end() ? &*known : Begin(source);
    if (!voice) return;
    voice->isWanted = true;
    SetGain(*voice, std::clamp(source.volume, 0.f, 1.f) * (source.group ? source.group->GetGain() : 1));
    alSourcef(voice->voice, AL_PITCH, std::clamp(source.pitch, 0.05f, 8.f));
    ALint state = 0;
    alGetSourcei(voice->voice, AL_SOURCE_STATE, &state);
    if (source.IsPaused() && state == AL_PLAYING) alSourcePause(voice->voice);
    if (source.IsPlaying() && (state == AL_PAUSED || state == AL_INITIAL)) alSourcePlay(voice->voice);
    else if (state == AL_PLAYING && voice->clip->IsMusic()) {
        ALfloat offset = 0;
        alGetSourcef(voice->voice, AL_SEC_OFFSET, &offset);
        musicLag = std::remainder(source.GetTime() - offset, voice->clip->length);
    }
}

/// Sets the volume of a voice. It only rises gradually, so that a sound that was turned down doesn't startle the player.
void Speakers::SetGain(Voice& voice, float to) {
    constexpr float perSecond = 3;
    if (voice.gain >= 0) to = std::min(to, voice.gain + Time::UnscaledDelta() * perSecond);
    voice.gain = to;
    alSourcef(voice.voice, AL_GAIN, to);
}

Speakers::Voice* Speakers::Begin(const AudioSource& source) {
    if (!source.clip) return nullptr;
    const ALuint buffer = FindBuffer(*source.clip);
    if (!buffer) return nullptr;
    Voice voice{source.id, source.GetRun(), source.clip};
    alGenSources(1, &voice.voice);
    alSourcei(voice.voice, AL_SOURCE_RELATIVE, AL_TRUE);
    alSourcei(voice.voice, AL_BUFFER, ALint(buffer));
    alSourcei(voice.voice, AL_LOOPING, source.loop);
    if (source.GetTime() > 0.1) alSourcef(voice.voice, AL_SEC_OFFSET, FindPlace(source));  // after SetTime, or if loaded late
    return &voices.emplace_back(voice);
}

/// Where in its clip a source starts. Music starts with the same lag as the music before it, so that two takes of a piece are in
/// step while one fades into the other.
float Speakers::FindPlace(const AudioSource& source) const {
    const double length = source.clip->length;
    return float(source.clip->IsMusic() ? std::fmod(source.GetTime() - musicLag + length, length) : source.GetTime());
}

unsigned Speakers::FindBuffer(const AudioClip& clip) {
    auto [known, isNew] = samples.try_emplace(clip.id);
    Samples& found = known->second;
    if (isNew && clip.IsMusic()) found.loading = std::async(std::launch::async, Read, clip.GetFile());
    if (isRecorded && found.loading.valid()) found.loading.wait();  // simulated time would run ahead of loading
    const bool isRead = found.loading.valid() && found.loading.wait_for(std::chrono::seconds(0)) == std::future_status::ready;
    if (!isRead && (clip.IsMusic() || !isNew)) return found.buffer;
    const Waves waves = isRead ? found.loading.get() : Read(clip.GetFile());
    if (waves.samples.empty()) {
        Log::Warning("There is no sound in {}.", clip.GetFile());
        return 0;
    }
    alGenBuffers(1, &found.buffer);
    const ALenum format = waves.channels == 2 ? AL_FORMAT_STEREO16 : AL_FORMAT_MONO16;
    alBufferData(found.buffer, format, waves.samples.data(), ALsizei(waves.samples.size() * 2), waves.rate);
    return found.buffer;
}

Speakers::Waves Speakers::Read(const std::string& path) {
    SndfileHandle file(path);
    Waves waves{std::vector<std::int16_t>(std::size_t(file.frames() * file.channels())), file.channels(), file.samplerate()};
    file.read(waves.samples.data(), sf_count_t(waves.samples.size()));
    return waves;
}

/// Whether a voice can be removed. A sound that ended by itself may play to its end, since the game's clock isn't exactly that of
/// the sound card. One that was stopped is muted first and removed a frame later, to avoid a click; music fades out for a second.
bool Speakers::HasEnded(Voice& voice) {
    if (voice.isWanted) return false;
    if (voice.gain <= 0) return true;
    ALint state = 0;
    ALfloat offset = 0;
    alGetSourcei(voice.voice, AL_SOURCE_STATE, &state);
    alGetSourcef(voice.voice, AL_SEC_OFFSET, &offset);
    if (state == AL_STOPPED) return true;
    const bool isMusic = voice.clip && voice.clip->IsMusic();
    if (state == AL_PLAYING && voice.clip && !isMusic && offset > voice.clip->length - 0.15f) return false;
    voice.gain = isMusic ? voice.gain - Time::UnscaledDelta() : 0;
    alSourcef(voice.voice, AL_GAIN, std::max(voice.gain, 0.f));
    return false;
}

void Speakers::Free(const Voice& voice) {
    alDeleteSources(1, &voice.voice);
    if (!voice.clip || !voice.clip->IsMusic()) return;
    if (std::ranges::any_of(voices, [&](Voice& other) { return other.clip == voice.clip && other.voice != voice.voice; })) return;
    if (auto music = samples.find(voice.clip.GetId()); music != samples.end()) {
        alDeleteBuffers(1, &music->second.buffer);
        samples.erase(music);
    }
}

void Speakers::Pause(bool isPaused) {
    if (!IsOpen()) return;
    const char* name = isPaused ? "alcDevicePauseSOFT" : "alcDeviceResumeSOFT";
    if (auto call = FindExtension<LPALCDEVICEPAUSESOFT>(device, name)) call(device);
}

std::vector<float> Speakers::Record(double seconds) {
    std::vector<float> heard(std::size_t(seconds * recordRate) * 2);
    FindExtension<LPALCRENDERSAMPLESSOFT>(device, "alcRenderSamplesSOFT")(device, heard.data(), ALCsizei(heard.size() / 2));
    return heard;
}

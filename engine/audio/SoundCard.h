// Plays sounds on the sound card, through OpenAL. All that it does may wait for as long as a sound server hangs, so the Speakers have it on
// a thread of its own. It knows nothing of the game's objects.
#pragma once
#include "engine/object/Ref.h"
#include "engine/time/Interval.h"
#include <AL/alc.h>
#include <future>
#include <unordered_map>

/// What an AudioSource plays.
struct PlayedSound {
    ObjectId source;
    std::uint32_t run = 0;  // AudioSource::GetRun()
    std::string clip;
    double length = 0, time = 0;  // seconds
    float gain = 1, pitch = 1;
    bool isMusic = false, isLoop = false, isPaused = false;
};

/// All that is to be heard at a moment.
struct PlayedSounds {
    std::vector<PlayedSound> sounds;
    float seconds = 0;      // the time since the moment before
    bool isPaused = false;  // true while the game's window is hidden
};

class SoundCard {
public:
    /// With a rate, a recorder in place of a device: nothing is heard, and Record() has the samples.
    explicit SoundCard(int recordRate = 0);
    ~SoundCard() { Close(); }
    SoundCard(const SoundCard&) = delete;

    void Play(const PlayedSounds&);  // to be called once a frame
    std::vector<float> Record(double seconds);

private:
    struct Waves {
        std::vector<std::int16_t> samples;
        int channels = 0, rate = 0;
    };
    /// The samples of a clip. Music is loaded in the background, and only kept while it plays.
    struct Samples {
        unsigned buffer = 0;
        std::future<Waves> loading;
    };
    /// A sound that is being heard.
    struct Voice {
        PlayedSound sound;
        unsigned voice = 0;
        float gain = -1;  // its present volume; below 0 before it starts
        bool isWanted = true;
    };

    void Open();
    void Close();
    void KeepDevice(float seconds);
    void Pause(bool isNowPaused);
    void Follow(const PlayedSound&, float seconds);
    static void SetGain(Voice&, float to, float seconds);
    Voice* Begin(const PlayedSound&);
    float FindPlace(const PlayedSound&) const;
    unsigned FindBuffer(const PlayedSound&);
    static Waves Read(const std::string& path);
    static bool HasEnded(Voice&, float seconds);
    void Free(const Voice&);

    const int recordRate;
    ALCdevice* device = nullptr;
    ALCcontext* context = nullptr;
    bool isPaused = false;
    float patience = 1;  // seconds until it looks for a device again
    Interval lookForDevice{patience};
    std::vector<Voice> voices;
    double musicLag = 0;  // seconds by which the music that is heard is behind the game's clock
    std::unordered_map<std::string, Samples> samples;
};

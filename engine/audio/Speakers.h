// Plays what the AudioSources say on the sound card, through OpenAL. It only reads them: a headless game has no Speakers.
#pragma once
#include "engine/audio/AudioSource.h"
#include "engine/time/Interval.h"
#include <AL/alc.h>
#include <future>
#include <unordered_map>

class Speakers {
public:
    enum class Output { Device, Memory };

    explicit Speakers(Output = Output::Device);  // silent if there is no sound card
    ~Speakers();
    Speakers(const Speakers&) = delete;

    void Update();              // to be called once a frame
    void Pause(bool isPaused);  // for when the game's window is hidden
    /// The samples of the next seconds, left and right in turns. Only for Output::Memory.
    std::vector<float> Record(double seconds);
    static constexpr int recordRate = 44100;

    static Speakers* Get();      // null if there are none
    static void Set(Speakers*);  // called by main()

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
    /// An AudioSource that is being heard.
    struct Voice {
        ObjectId source;
        std::uint32_t run = 0;
        Ref<AudioClip> clip;
        unsigned voice = 0;
        float gain = -1;  // its present volume; below 0 before it starts
        bool isWanted = true;
    };

    void Open();
    void Close();
    bool IsReady() const;  // false while the device is being opened: nothing else may touch it then
    bool IsOpen() const { return IsReady() && device; }
    bool HasLostDevice();
    void Follow(const AudioSource&);
    static void SetGain(Voice&, float);
    Voice* Begin(const AudioSource&);
    float FindPlace(const AudioSource&) const;
    unsigned FindBuffer(const AudioClip&);
    static Waves Read(const std::string& path);
    bool HasEnded(Voice&);
    void Free(const Voice&);

    const bool isRecorded;
    std::future<void> opening;  // in the background, since a sound server may be slow
    bool hadDevice = false;
    Interval lookForDevice{1};
    ALCdevice* device = nullptr;
    ALCcontext* context = nullptr;
    std::vector<Voice> voices;
    double musicLag = 0;  // seconds by which the music that is heard is behind the game's clock
    std::unordered_map<ObjectId, Samples> samples;
};

// Makes heard what the AudioSources play. It only watches them: headless there are no speakers, and nothing misses them.
#pragma once
#include "engine/audio/AudioSource.h"
#include <future>
#include <unordered_map>

struct ALCdevice_struct;  // OpenAL
struct ALCcontext_struct;

class Speakers {
public:
    enum class Output { Device, Memory };

    explicit Speakers(Output = Output::Device);  // without a sound card they stay silent
    ~Speakers();
    Speakers(const Speakers&) = delete;

    void Update();              // once a frame
    void Pause(bool isPaused);  // nobody is to hear a game that is hidden
    /// What is heard next, left and right in turns; only those that play to memory have it.
    std::vector<float> Record(double seconds);
    static constexpr int recordRate = 44100;

    static Speakers* Get();      // none when nobody listens
    static void Set(Speakers*);  // the program opens them

private:
    struct Waves {
        std::vector<std::int16_t> samples;
        int channels = 0, rate = 0;
    };
    /// The samples of a clip. Music takes time to read, and only stays while it plays.
    struct Samples {
        unsigned buffer = 0;
        std::future<Waves> loading;
    };
    /// One source as it sounds.
    struct Voice {
        ObjectId source;
        std::uint32_t run = 0;
        Ref<AudioClip> clip;
        unsigned voice = 0;
        float gain = -1;  // as it is heard now
        bool isWanted = true;
    };

    void Open();
    bool IsOpen() const;
    void Follow(const AudioSource&);
    static void SetGain(Voice&, float);
    Voice* Begin(const AudioSource&);
    float FindPlace(const AudioSource&) const;
    unsigned FindBuffer(const AudioClip&);
    static Waves Read(const std::string& path);
    bool HasEnded(Voice&);
    void Free(const Voice&);

    const bool isRecorded;
    std::future<void> opening;  // a sound server takes its time, and the game begins meanwhile
    ALCdevice_struct* device = nullptr;
    ALCcontext_struct* context = nullptr;
    std::vector<Voice> voices;
    double musicLag = 0;  // seconds by which the sound card is behind the game's clock
    std::unordered_map<ObjectId, Samples> samples;
};

// Makes the AudioSources heard. It only reads them: a headless game has no Speakers. The SoundCard plays on a thread of its own, so that a
// sound server that hangs never holds up the game.
#pragma once
#include "engine/audio/SoundCard.h"
#include <memory>
#include <thread>

class Speakers {
public:
    enum class Output { Device, Memory };

    explicit Speakers(Output = Output::Device);  // silent while there is no sound card
    ~Speakers();
    Speakers(const Speakers&) = delete;

    void Update();              // to be called once a frame
    void Pause(bool isPaused);  // for when the game's window is hidden
    /// The samples of the next seconds, left and right in turns. Only for Output::Memory.
    std::vector<float> Record(double seconds) { return recorder->Record(seconds); }
    static constexpr int recordRate = 44100;

    static Speakers* Get();      // null if there are none
    static void Set(Speakers*);  // called by main()

private:
    struct Desk;

    std::unique_ptr<SoundCard> recorder;  // only for Output::Memory
    std::shared_ptr<Desk> desk;           // shared with the thread, which outlives the Speakers if it hangs
    std::future<void> end;                // of the thread
    std::thread thread;
};

#include "engine/audio/Speakers.h"
#include "engine/audio/AudioMixer.h"
#include "engine/audio/AudioSource.h"
#include "engine/object/Roster.h"
#include "engine/time/Time.h"
#include <condition_variable>
#include <cstdio>
#include <mutex>
#include <unistd.h>

namespace {
struct CurrentSpeakers {
    Speakers* speakers = nullptr;
};
}  // namespace

Speakers* Speakers::Get() { return Statics<CurrentSpeakers>().speakers; }
void Speakers::Set(Speakers* speakers) { Statics<CurrentSpeakers>().speakers = speakers; }

/// Where the game leaves for the sound card's thread what is to be heard. A thread that comes late only finds the latest.
struct Speakers::Desk {
    std::mutex lock;
    std::condition_variable news;
    PlayedSounds next;
    bool isNew = false, isOver = false;

    template <class Change>
    void Leave(Change change) {
        std::lock_guard guard(lock);
        change();
        isNew = true;
        news.notify_one();
    }
    /// Waits for news. False if the Speakers have ended.
    bool Take(PlayedSounds& now) {
        std::unique_lock guard(lock);
        news.wait(guard, [&] { return isNew; });
        now = next;
        next.seconds = 0;
        isNew = false;
        return !isOver;
    }
};

Speakers::Speakers(Output output) {
    if (output == Output::Memory) {
        recorder = std::make_unique<SoundCard>(recordRate);
        return;
    }
    desk = std::make_shared<Desk>();
    std::packaged_task<void()> play([desk = desk] {
        SoundCard card;
        for (PlayedSounds now; desk->Take(now);) card.Play(now);
    });
    end = play.get_future();
    thread = std::thread(std::move(play));
}

/// Ends the program without cleaning up what a thread that can't be stopped still uses.
static void EndAtOnce(int code, void*) {
    std::fflush(nullptr);
    _exit(code);
}

/// If the sound server hangs, the thread is left alone: nothing else can end it but the program's own end.
Speakers::~Speakers() {
    if (Get() == this) Set(nullptr);
    if (!desk) return;
    desk->Leave([&] { desk->isOver = true; });
    if (end.wait_for(std::chrono::milliseconds(500)) == std::future_status::ready) {
        thread.join();
    } else {
        thread.detach();
        on_exit(EndAtOnce, nullptr);
    }
}

static PlayedSound Describe(const AudioSource& source) {
    const AudioClip& clip = *source.clip;
    float gain = std::clamp(source.volume, 0.f, 1.f) * (source.group ? source.group->GetGain() : 1);
    return {source.id, source.GetRun(), clip.name, clip.length, source.GetTime(), gain, source.pitch, clip.IsMusic(), source.loop, source.IsPaused()};
}

void Speakers::Update() {
    PlayedSounds now{.seconds = Time::UnscaledDelta()};
    for (AudioSource* source : Statics<Roster<AudioSource>>().GetAll())
        if (source && source->clip && (source->IsPlaying() || source->IsPaused())) now.sounds.push_back(Describe(*source));
    if (recorder) return recorder->Play(now);
    desk->Leave([&] {
        desk->next.sounds.swap(now.sounds);
        desk->next.seconds += now.seconds;
    });
}

void Speakers::Pause(bool isPaused) {
    if (desk) desk->Leave([&] { desk->next.isPaused = isPaused; });
}

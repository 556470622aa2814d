// Records what a player would hear, without a sound card: --sound FILE saves it as a WAV file. Also prints each sound that
// starts, how many play then, where the mix is too loud, and what still plays at the end.
#pragma once
#include "engine/audio/Speakers.h"
#include <cstdint>
#include <string>
#include <unordered_map>
#include <vector>

class Application;

class Recording {
public:
    Recording();
    void Play(Application&, double seconds);
    void Save(const std::string& file) const;

private:
    void NoteBeginnings();
    void NoteLevel(const std::vector<float>& heard) const;

    Speakers speakers{Speakers::Output::Memory};
    std::vector<std::int16_t> samples;               // left and right alternate
    std::unordered_map<ObjectId, std::uint32_t> runs;  // AudioSource::GetRun of the sources, to notice when one starts
};

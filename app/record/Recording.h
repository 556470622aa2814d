// What a player would hear, without a sound card: "--sound FILE" writes it as a WAV file, and prints each sound that begins, how
// many then play, where the mix is too loud, and what plays at the end.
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
    std::vector<std::int16_t> samples;               // left and right in turns
    std::unordered_map<ObjectId, std::uint32_t> runs;  // of the sources that play
};

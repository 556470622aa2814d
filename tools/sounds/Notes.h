// Reads the notes of a sound as designers write them: "G4 . C5! - -", "x.o.x.oo", or steps above the chords of a piece of music.
#pragma once
#include "tools/sounds/SoundPlan.h"

/// Random numbers that are the same in every run: each layer of each take has its own, seeded by its name.
struct Dice {
    std::uint32_t state = 2166136261u;

    explicit Dice(std::string_view seed);
    double Throw() {  // -1 to 1
        state ^= state << 13;
        state ^= state >> 17;
        state ^= state << 5;
        return double(state) / 2147483648.0 - 1;
    }
};

struct Note { double at, length, key, force; };  // seconds, semitones, 0 to 1

std::vector<Note> NotesOf(const Layer&, const SoundPlan&, Dice&);
double SecondsOfMusic(const SoundPlan&);

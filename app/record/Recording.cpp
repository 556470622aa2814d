/*
 * Drives the game in fixed steps and collects the mix of each step as 16-bit samples, which Save
 * writes out behind a WAV header. The speakers are installed by the constructor, so a Recording
 * must exist before the game plays through them. Play may be called repeatedly: samples and known
 * runs carry on.
 */
#include "app/record/Recording.h"
#include "engine/audio/AudioSource.h"
#include "engine/object/Roster.h"
#include "engine/system/Application.h"
#include "engine/time/Time.h"
#include <algorithm>
#include <cmath>
#include <cstdio>
#include <fstream>
#include <stdexcept>

// Hands over the address of a member, so the Recording must stay in place while these speakers are
// in use.
Recording::Recording() { Speakers::Set(&speakers); }

void Recording::Play(Application& game, double seconds) {
    constexpr double frame = 1.0 / 30;
    // The tolerance absorbs rounding: one second takes 30 steps, not a 31st for a tiny rest. A
    // part of a frame is played whole, so 0.05 s takes two steps.
    for (double left = seconds; left > 1e-9; left -= frame) {
        game.Run(frame);
        NoteBeginnings();
        auto heard = speakers.Record(frame);
        // Has to see the mix before the clamp below, which would hide values beyond 1.
        NoteLevel(heard);
        for (float one : heard) samples.push_back(std::int16_t(std::clamp(one, -1.f, 1.f) * 32767));
    }
    for (auto* source : Statics<Roster<AudioSource>>().GetAll())
        if (source && source->IsPlaying()) std::printf("sound: %.2f %s still plays\n", Time::Unscaled(), source->clip->name.c_str());
}

void Recording::NoteBeginnings() {
    auto sources = Statics<Roster<AudioSource>>().GetAll();
    auto playing = std::ranges::count_if(sources, [](auto* source) { return source && source->IsPlaying(); });
    for (auto* source : sources) {
        // Only playing sources update their run. A new source starts from 0, and several restarts
        // within a frame print one line.
        if (!source || !source->IsPlaying() || std::exchange(runs[source->id], source->GetRun()) == source->GetRun()) continue;
        std::printf("sound: %.2f %s volume %.2f pitch %.2f%s, %d play\n", Time::Unscaled(), source->clip->name.c_str(), double(source->volume),
                    double(source->pitch), source->loop ? " loop" : "", int(playing));
    }
}

void Recording::NoteLevel(const std::vector<float>& heard) const {
    float loudest = 0;
    for (float one : heard) loudest = std::max(loudest, std::abs(one));
    if (loudest > 1) std::printf("sound: %.2f clips at %.2f\n", Time::Unscaled(), double(loudest));
}

void Recording::Save(const std::string& file) const {
    const std::uint32_t bytes = std::uint32_t(samples.size() * sizeof samples[0]), rate = Speakers::recordRate;
    std::ofstream out(file, std::ios::binary);
    auto write = [&](auto value) { out.write(reinterpret_cast<const char*>(&value), sizeof value); };
    out << "RIFF";
    // The size leaves out the first 8 of the 44 header bytes. The width of each written type
    // matters, since write puts out exactly its bytes, in the machine's order.
    write(36 + bytes);
    out << "WAVEfmt ";
    write(std::uint32_t(16));
    write(std::uint16_t(1));
    write(std::uint16_t(2));
    write(rate);
    write(rate * 4);
    write(std::uint16_t(4));
    write(std::uint16_t(16));
    out << "data";
    write(bytes);
    out.write(reinterpret_cast<const char*>(samples.data()), std::streamsize(bytes));
    // A stream keeps its failed state, so this also catches a file that couldn't be opened.
    if (!out.flush()) throw std::runtime_error("the sound can't be written to " + file);
}

#include "tools/sounds/Mixdown.h"
#include <fmt/format.h>
#include <algorithm>

using Stereo = std::array<Samples, 2>;

static void Add(Samples& mix, const Samples& samples, std::size_t start, double gain) {
    mix.resize(std::max(mix.size(), start + samples.size()));
    for (std::size_t i = 0; i < samples.size(); ++i) mix[start + i] += float(gain * samples[i]);
}

/// Weights the frequencies: little below 200 Hz, as from a small speaker, and more of those above 1500 Hz, which ears hear best.
double LoudnessOf(const Samples& samples, double seconds) {
    const std::size_t window = CountSamples(seconds);
    std::vector<double> energy(samples.size() + window + 1);
    Filter speaker, ear;
    double most = 1e-12;
    for (std::size_t i = 0; i < samples.size(); ++i) {
        speaker.Run(samples[i], 200);
        ear.Run(speaker.high, 1500);
        energy[i + 1] = energy[i] + std::pow(speaker.high + 0.6 * ear.high, 2);
        most = std::max(most, energy[i + 1] - energy[i + 1 - std::min(i + 1, window)]);
    }
    return 10 * std::log10(most / double(window));
}

static Samples PlayLayer(const Layer& layer, const std::vector<Note>& notes, double tune, Orchestra& orchestra, Dice& dice) {
    const double size = std::pow(2, -tune / 12);
    Samples own;
    if (layer.wave.empty()) {
        own = orchestra.Play(layer, notes, tune);
        Shape(own, layer, size);
    } else {
        for (const Note& note : notes) {
            Samples voice = Synthesise(layer, note, size, dice);
            Shape(voice, layer, size);
            Add(own, voice, CountSamples(note.at), 1);
        }
    }
    return own;
}

/// Adds a layer to the mix. All layers are first made equally loud, so that `db` is their level compared with the others.
static void AddLayer(Stereo& mix, const Layer& layer, const std::vector<Note>& notes, double tune, double window, Orchestra& orchestra, Dice& dice) {
    for (double pan : layer.wide > 0 ? std::vector{-0.8, 0.8} : std::vector{double(layer.pan)}) {
        Samples own = PlayLayer(layer, notes, tune + pan * layer.wide / 160, orchestra, dice);
        if (own.empty()) continue;  // an instrument without a soundfont
        const double gain = Gain(layer.db - LoudnessOf(own, window)), angle = (1 + pan) * turn / 8;
        Add(mix[0], own, 0, gain * std::cos(angle));
        Add(mix[1], own, 0, gain * std::sin(angle));
    }
}

/// Adds the echo of a room: sixteen delay lines that feed each other, alternating between left and right.
static void AddRoom(Stereo& mix, double seconds, double share) {
    constexpr std::array<std::size_t, 16> lengths{449, 557, 631, 709, 787, 863, 947, 1033, 1109, 1187, 1277, 1361, 1447, 1523, 1627, 1733};
    std::array<Samples, lengths.size()> lines;
    std::array<double, lengths.size()> damped{}, fade{};
    std::array<std::size_t, lengths.size()> place{};
    for (std::size_t k = 0; k < lines.size(); ++k) {
        lines[k].resize(lengths[k]);
        fade[k] = Gain(-60 * double(lengths[k]) / (seconds * sampleRate));
    }
    const std::size_t length = std::max(mix[0].size(), mix[1].size()) + CountSamples(seconds);
    for (Samples& side : mix) side.resize(length);
    for (std::size_t i = 0; i < length; ++i) {
        const std::array in{mix[0][i], mix[1][i]};
        double sum = 0;
        for (std::size_t k = 0; k < lines.size(); ++k) {
            damped[k] += 0.6 * (lines[k][place[k]] - damped[k]);
            sum += damped[k];
        }
        for (std::size_t k = 0; k < lines.size(); ++k) {
            lines[k][place[k]] = float(in[k % 2] * (k % 4 < 2 ? 0.7 : -0.7) + fade[k] * (damped[k] - sum / 8));
            if (++place[k] == lengths[k]) place[k] = 0;
            mix[k % 2][i] += float(share * damped[k]);
        }
    }
}

/// Cuts off the silence at both ends, so that a sound starts at once when it is played.
static void Trim(Samples& samples) {
    const auto [lowest, highest] = std::ranges::minmax(samples);
    const auto isHeard = [least = std::max(-lowest, highest) / 300](float value) { return std::abs(value) > least; };
    samples.erase(std::find_if(samples.rbegin(), samples.rend(), isHeard).base(), samples.end());
    samples.erase(samples.begin(), std::ranges::find_if(samples, isHeard));
    const std::size_t fade = std::min(samples.size(), CountSamples(0.01));
    for (std::size_t i = 0; i < fade; ++i) samples[samples.size() - 1 - i] *= float(i) / float(fade);
}

static void Finish(Samples& channel, std::size_t loop, double gain, double peak) {
    Filter rumble;
    for (float& value : channel) {
        rumble.Run(value, 45);
        value = float(rumble.high);
    }
    if (loop == 0) Trim(channel);
    else {
        for (std::size_t i = loop; i < channel.size(); ++i) channel[i % loop] += channel[i];  // the rest rings on at the start
        channel.resize(loop);
    }
    for (float& value : channel) {  // soft limiter: above half of the peak, levels bend and never reach it
        const double level = std::abs(value) * gain / peak;
        value = float(std::copysign(peak * (level < 0.5 ? level : 0.5 + 0.5 * std::tanh(2 * level - 1)), value));
    }
}

std::vector<Samples> Render(const std::string& name, int take, const SoundPlan& sound, const LoudnessGroup& group, Orchestra& orchestra) {
    if (sound.layers.empty()) throw std::runtime_error("it has no layers");
    const std::string title = sound.IsMusic() ? name : fmt::format("{}-{}", name, take);
    const double tune = sound.vary * Dice(title).Throw(), window = sound.IsMusic() ? 3 : 0.1;
    const double loop = std::max(double(sound.loop), SecondsOfMusic(sound));
    Stereo mix, later;  // `later`: layers of later takes, which also count for the loudness of this one
    for (const Layer& layer : sound.layers) {
        Dice dice(title + "/" + std::to_string(&layer - sound.layers.data()));
        const auto notes = NotesOf(layer, sound, dice);
        AddLayer(layer.since <= take ? mix : later, layer, notes, tune, window, orchestra, dice);
    }
    if (mix[0].empty()) return {Samples(CountSamples(std::max(loop, 0.1)))};  // only instruments, and no soundfont
    if (sound.room.size() == 2) AddRoom(mix, sound.room[0], sound.room[1]);

    Samples all = mix[0];
    for (const Samples* one : {&mix[1], &later[0], &later[1]}) Add(all, *one, 0, 1);
    const double gain = Gain(group.loudness - LoudnessOf(all, loop > 0 ? loop : 0.1));
    std::vector<Samples> channels{std::move(all)};
    if (sound.IsMusic()) channels = {std::move(mix[0]), std::move(mix[1])};
    for (Samples& channel : channels) Finish(channel, CountSamples(loop), gain, Gain(group.peak));
    return channels;
}

std::string FindFault(const std::vector<Samples>& channels, const SoundPlan& sound, const LoudnessGroup& group) {
    constexpr double tolerance = 4, quietest = 12;  // decibels; a piece of music may begin with few instruments
    Samples all = channels[0];
    if (channels.size() > 1) Add(all, channels[1], 0, 1);
    const bool isLoop = sound.loop > 0 || sound.IsMusic();
    const double off = LoudnessOf(all, isLoop ? double(all.size()) / sampleRate : 0.1) - group.loudness;
    if (off < -40) return "it is silent";
    if (off > tolerance || off < -(sound.IsMusic() ? quietest : tolerance))
        return fmt::format("it is {:.0f} decibels {} than its group: its peaks are cut, or its loudest moment is too short",
                           std::abs(off), off > 0 ? "louder" : "softer");
    return "";
}

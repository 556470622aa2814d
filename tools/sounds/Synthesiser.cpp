#include "tools/sounds/Synthesiser.h"

double Envelope(double time, double rise, double hold, double fall) {
    double left = std::clamp(1 - (time - rise - hold) / fall, 0.0, 1.0);
    return std::clamp(time / rise, 0.0, 1.0) * left * left * left;
}

namespace {

enum class WaveKind { Sine, Triangle, Saw, Noise, Dust };

WaveKind KindOf(const std::string& wave) {
    static const OrderedMap<std::string, WaveKind> kinds{{{"sine", WaveKind::Sine}, {"triangle", WaveKind::Triangle}, {"saw", WaveKind::Saw},
        {"noise", WaveKind::Noise}, {"dust", WaveKind::Dust}}};
    return FindOrSay(kinds, wave, "wave");
}

double WaveAt(WaveKind wave, double phase, double step, Dice& dice) {
    switch (wave) {
        case WaveKind::Sine: return std::sin(turn * phase);
        case WaveKind::Triangle: return 1 - 4 * std::abs(phase - 0.5);
        case WaveKind::Noise: return dice.Throw();
        case WaveKind::Dust: return std::abs(dice.Throw()) < step ? 4 * dice.Throw() : 0;
        case WaveKind::Saw: break;
    }
    double past = std::max(0.0, 1 - phase / step), ahead = std::max(0.0, 1 - (1 - phase) / step);
    return 2 * phase - 1 + past * past - ahead * ahead;  // rounds off the jump, which would whistle
}

/// An uneven tremble of the volume, as of throats and flames.
struct Flutter {
    Filter uneven;
    double phase = 0;

    double Next(const std::vector<float>& flutter, Dice& dice) {
        if (flutter.empty()) return 1;
        uneven.Run(dice.Throw(), flutter[0]);
        phase += flutter[0] * (1 + 25 * uneven.low) / sampleRate;
        return 1 - flutter[1] * (0.5 + 0.5 * std::sin(turn * phase));
    }
};

struct Throat {
    std::vector<Filter> filters;

    double Run(double in, const std::vector<Glide>& vowel, double progress, double size) {
        double voice = 0;
        for (std::size_t k = 0; k < filters.size(); ++k) {
            filters[k].Run(in, vowel[k].At(progress) / size, 6);
            voice += filters[k].band / (2 + 0.5 * double(k));
        }
        return voice;
    }
};

}  // namespace

Samples Synthesise(const Layer& layer, const Note& note, double size, Dice& dice) {
    for (auto* pair : {&layer.fm, &layer.flutter}) if (!pair->empty() && pair->size() != 2) throw std::runtime_error("fm and flutter need two numbers");
    const WaveKind wave = KindOf(layer.wave);
    const double rise = layer.env[0], hold = note.length * size, fall = layer.env[2] * size;
    const double hertz = 440 * std::pow(2, (note.key - 69) / 12) / size;
    Samples samples(CountSamples(rise + hold + fall));
    Filter wander;
    Flutter flutter;
    double phase = 0, modulator = 0;
    for (std::size_t i = 0; i < samples.size(); ++i) {
        double level = note.force * Envelope(double(i) / sampleRate, rise, hold, fall) * flutter.Next(layer.flutter, dice), push = 9;
        if (layer.rough > 0) wander.Run(dice.Throw(), 70);
        double bend = layer.pitch.At(double(i) / double(samples.size())) / layer.pitch.At(0);
        double step = hertz * bend * std::max(0.2, 1 + 12 * layer.rough * wander.low) / sampleRate;
        if (!layer.fm.empty()) {
            modulator += step * layer.fm[0];
            push += layer.fm[1] * level * std::sin(turn * modulator) / turn;
        }
        phase = std::fmod(phase + step, 1);
        samples[i] = float(level * WaveAt(wave, std::fmod(phase + push, 1), step, dice));
    }
    return samples;
}

void Shape(Samples& samples, const Layer& layer, double size) {
    if (layer.vowel.empty() && !layer.band && !layer.low && !layer.high && layer.drive <= 0) return;
    Throat throat{std::vector<Filter>(layer.vowel.size())};
    Filter band, low, high;
    for (std::size_t i = 0; i < samples.size(); ++i) {
        double progress = double(i) / double(samples.size()), value = samples[i];
        if (!layer.vowel.empty()) value = throat.Run(value, layer.vowel, progress, size);
        if (layer.band) {
            band.Run(value, layer.band.At(progress), layer.ring);
            value = band.band / layer.ring;
        }
        if (layer.drive > 0) value = std::tanh(value * (1 + layer.drive));
        if (layer.low) {
            low.Run(value, layer.low.At(progress), layer.ring);
            value = low.low;
        }
        if (layer.high) {
            high.Run(value, layer.high.At(progress), layer.ring);
            value = high.high;
        }
        samples[i] = float(value);
    }
}

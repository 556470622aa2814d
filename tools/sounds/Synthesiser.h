// Generates sounds from waves, and has the filters that shape these and the instruments' sounds.
#pragma once
#include "tools/sounds/Notes.h"
#include <cmath>
#include <numbers>

using Samples = std::vector<float>;
inline constexpr double sampleRate = 44100, turn = 2 * std::numbers::pi;

inline double Gain(double decibels) { return std::pow(10, decibels / 20); }
inline std::size_t CountSamples(double seconds) { return std::size_t(std::llround(seconds * sampleRate)); }

/// State-variable filter: stays stable while its frequency moves.
struct Filter {
    double low = 0, band = 0, high = 0, first = 0, second = 0, tuned = 0, g = 0, scale = 0;

    void Run(double in, double hertz, double ring = 0.7) {
        if (hertz != tuned) {
            tuned = hertz;
            g = std::tan(turn / 2 * std::min(hertz / sampleRate, 0.45));
            scale = 1 / (1 + g * (g + 1 / ring));
        }
        band = (first + g * (in - second)) * scale;
        low = second + g * band;
        high = in - band / ring - low;
        first = 2 * band - first;
        second = 2 * low - second;
    }
};

double Envelope(double time, double rise, double hold, double fall);
/// Renders one note. `size` is that of the thing that sounds: smaller ones sound higher and shorter.
Samples Synthesise(const Layer&, const Note&, double size, Dice&);
/// Applies the layer's filters and distortion. Values that change do so over the whole length. `size` is that of the throat.
void Shape(Samples&, const Layer&, double size);

// Renders a whole sound: mixes its layers, adds the echo of a room, and makes it as loud as its group.
#pragma once
#include "tools/sounds/Orchestra.h"

/// The loudness of the loudest stretch of that length, in decibels, as heard from a small speaker.
double LoudnessOf(const Samples&, double seconds);

/// Renders one take of a sound. Music has two channels, everything else one. The same name and take always give the same samples.
/// The takes of music are the same piece, to which each adds instruments.
std::vector<Samples> Render(const std::string& name, int take, const SoundPlan&, const LoudnessGroup&, Orchestra&);
/// Finds mistakes that one would only notice by listening: silence, or a sound that isn't as loud as its group. Returns "" if
/// there is none.
std::string FindFault(const std::vector<Samples>&, const SoundPlan&, const LoudnessGroup&);

// Puts the layers of a sound together, gives it a room, and makes it as loud as its group.
#pragma once
#include "tools/sounds/Orchestra.h"

/// The loudest stretch of that length, as a small speaker gives it.
double LoudnessOf(const Samples&, double seconds);

/// Music has two channels, everything else one. The title seeds its chance: the same title, the same samples.
std::vector<Samples> Render(const std::string& title, const SoundPlan&, const LoudnessGroup&, Orchestra&);

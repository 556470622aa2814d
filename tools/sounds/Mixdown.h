// Puts the layers of a sound together, gives it a room, and makes it as loud as its group.
#pragma once
#include "tools/sounds/Orchestra.h"

/// The loudest stretch of that length, as a small speaker gives it.
double LoudnessOf(const Samples&, double seconds);

/// Music has two channels, everything else one. The name seeds its chance: the same name and take, the same samples. Takes of
/// music are one piece, to which each adds instruments.
std::vector<Samples> Render(const std::string& name, int take, const SoundPlan&, const LoudnessGroup&, Orchestra&);
/// What an ear would notice at once and nobody else: silence, or a sound that isn't as loud as its group. Empty if all is well.
std::string FindFault(const std::vector<Samples>&, const SoundPlan&, const LoudnessGroup&);

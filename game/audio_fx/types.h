// Enumerations of sounds and effects.
#pragma once
#include "engine/data/Fields.h"

/// The kind of a sound. The mixer's groups have the same names. While an Isolated sound plays, all others are silent.
enum class KV_SoundType { FX, Background, Isolated, Weapons, Explosion };
NAMES(KV_SoundType, FX, Background, Isolated, Weapons, Explosion)

enum class KV_AudioStatus { Playing, Paused, Stopped };
NAMES(KV_AudioStatus, Playing, Paused, Stopped)

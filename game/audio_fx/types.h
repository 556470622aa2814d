// Enumerations of sounds and effects.
#pragma once
#include "engine/data/Fields.h"

/// What a sound belongs to. The mixer's groups have the same names.
enum class KV_SoundType { FX, Background, Isolated, Weapons, Explosion };
NAMES(KV_SoundType, FX, Background, Isolated, Weapons, Explosion)

enum class KV_AudioStatus { Playing, Paused, Stopped };
NAMES(KV_AudioStatus, Playing, Paused, Stopped)

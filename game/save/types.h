// Where a save group is kept.
#pragma once
#include "engine/data/Fields.h"

enum class KV_SaveType { ObfuscatedPrefs, PlainPrefs, CloudSave };
NAMES(KV_SaveType, ObfuscatedPrefs, PlainPrefs, CloudSave)

// Where a save group is stored: on this device, obfuscated or plain, or in the cloud.
#pragma once
#include "engine/data/Fields.h"

enum class KV_SaveType { ObfuscatedPrefs, PlainPrefs, CloudSave };
NAMES(KV_SaveType, ObfuscatedPrefs, PlainPrefs, CloudSave)

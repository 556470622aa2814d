// Helper functions for logging and random draws. game/spare/library/KV_UtilityExtras.h has many more that this game doesn't use yet.
#pragma once
#include "engine/object/Math.h"
#include "engine/system/Log.h"
#include "engine/system/Random.h"
#include <span>
#include <vector>

namespace KV_Utility {

/// Logs "[KV] ...". The colour, one of KV_Preferences, is ignored, since the log is plain text.
void Log(std::string_view message, const Color& color = {}, Severity severity = Severity::Information);

/// Returns the type's default for an empty list.
template <class T>
T RandomElement(const std::vector<T>& list) { return list.empty() ? T() : Random::Pick(list); }
/// Draws an index with these weights; -1 for an empty list.
int RandomIndex(std::span<const float> chances);

}

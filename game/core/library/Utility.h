// Small helper functions for all subsystems: chances, texts of durations, names for analytics, strings and distances.
#pragma once
#include "engine/system/Random.h"
#include "game/core/library/KV_Time.h"
#include <string>
#include <vector>

class SceneObject;

namespace Utility {

/// True with that probability: 0 is never, 100 always.
bool Chance(float percentage);

// "1h 30m 30s", and "00h 00m 00s" for a negative duration. Whole days are dropped.
std::string FormatMinutesTime(float minutes);
std::string FormatSpanTime(TimeSpan);
std::string FormatSpanTime(const KV_Time&);  // as written in content: 90 minutes stay 90
std::string ShortTime(double seconds);        // "4:05", "2:04:05", "3d 2h": for small labels
float ToHour(double hours);                  // drops the fraction

/// "PlayerHealth2XBoost" is "player_health_2_x_boost".
std::string ToSnakeCase(std::string_view);
/// Changes only the letters A to Z, whatever the device's language, so it is safe for keys.
std::string ToUpper(std::string_view);
std::string ToLower(std::string_view);
bool IsBlank(std::string_view);  // empty, or nothing but white space
std::string Trim(std::string_view);  // without the white space at both ends
constexpr const char* WordFor(bool isTrue) { return isTrue ? "True" : "False"; }  // in logs and reports
std::vector<std::string> Split(std::string_view, char at);  // leaves out empty parts

float GetDistance(const SceneObject&, const SceneObject&);
bool IsDistanceLess(const SceneObject&, const SceneObject&, float distance);  // or equal

/// Draws up to "count" items, each at most once, and returns them in the order in which they were drawn.
template <class T>
std::vector<T> RandomElements(std::vector<T> items, int count) {
    std::vector<T> drawn;
    while (int(drawn.size()) < count && !items.empty()) {
        auto at = items.begin() + Random::Range(0, int(items.size()));
        drawn.push_back(std::move(*at));
        items.erase(at);
    }
    return drawn;
}

}

// Small things that all subsystems need: chances, texts of durations, names for analytics, draws without putting back.
#pragma once
#include "engine/system/Random.h"
#include "game/core/library/KV_Time.h"
#include <string>
#include <vector>

class SceneObject;

namespace Utility {

/// 0 never happens, 100 always does.
bool Chance(float percentage);

// "1h 30m 30s", and "00h 00m 00s" for what is over. Whole days are dropped.
std::string FormatMinutesTime(float minutes);
std::string FormatSpanTime(TimeSpan);
std::string FormatSpanTime(const KV_Time&);  // as it is written: 90 minutes stay 90
std::string ShortTime(double seconds);        // "4:05", "2:04:05", "3d 2h": for small signs
float ToHour(double hours);                  // whole ones

/// "PlayerHealth2XBoost" is "player_health_2_x_boost".
std::string ToSnakeCase(std::string_view);
/// Keys are written with it: it is the same whatever the device's language.
std::string ToUpper(std::string_view);
std::string ToLower(std::string_view);
bool IsBlank(std::string_view);  // empty, or nothing but white space
std::string Trim(std::string_view);  // without the white space around it
constexpr const char* WordFor(bool isTrue) { return isTrue ? "True" : "False"; }  // in logs and reports
std::vector<std::string> Split(std::string_view, char at);  // as they are, but for empty ones

float GetDistance(const SceneObject&, const SceneObject&);
bool IsDistanceLess(const SceneObject&, const SceneObject&, float distance);  // or equal

/// Draws so many of them, each at most once, in the order in which they were drawn.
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

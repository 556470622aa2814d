/*
 * Keeps each record as one text in Preferences, read by the constructor and written back on every
 * change.
 */
#include "game/analytics/collector/LevelStats.h"
#include "engine/prefs/Preferences.h"
#include <fmt/format.h>
#include <cstdio>

LevelStats::LevelStats(const std::string& mode) : key("PlayLoseIndex_" + mode) {
    // "12|3|1" is level 12, third try, lost once. Without a record all stay 0, and IsOf is false.
    std::sscanf(Preferences::Plain().GetText(key).c_str(), "%d|%d|%d", &currentLevel, &playIndex, &loseIndex);
}

void LevelStats::BeginLevel(int level) {
    if (IsOf(level)) {
        ++playIndex;
    } else {
        currentLevel = level;
        playIndex = 1;
        loseIndex = 0;
    }
    Save();
}

void LevelStats::UpdateIndexLose() {
    ++loseIndex;
    Save();
}

void LevelStats::Save() const { Preferences::Plain().SetText(key, fmt::format("{}|{}|{}", currentLevel, playIndex, loseIndex)); }

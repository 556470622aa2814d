// The switches of the command line, as ./play --help lists them.
#pragma once
#include "app/player/Habits.h"
#include "engine/object/Math.h"
#include <optional>
#include <string>
#include <vector>

struct Options {
    bool headless = false, checkContent = false, developer = false, help = false;
    bool autoplay = false, child = false;  // scripted players
    bool summary = false, unseen = false, diary = false, looks = false, misfits = false, reports = false, memory = false;  // what is recorded
    std::optional<double> seconds;  // simulated seconds in a headless game, else real ones
    std::uint64_t seed = 0;
    double away = 0;  // hours
    int mischief = 0;  // games
    int film = 0;     // pictures before the last one
    std::string data, scene, levels, screenshot, sound, language, press, command;
    Habits habits;  // of the scripted player (--autoplay)
    std::optional<Vector2Int> size;

    /// Reads the command line. If it has a mistake, returns nothing, and `problem` says what is wrong.
    static std::optional<Options> Read(const std::vector<std::string>& words, std::string& problem);
    static std::string GetHelp();

    bool IsPlayer() const { return !headless && !autoplay && !child && !checkContent && !mischief; }  // a person plays, in a window

private:
    std::string FindContradiction() const;
};

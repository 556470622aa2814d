// The program's switches, which make it its own tool.
#pragma once
#include "app/player/Habits.h"
#include "engine/view/Screen.h"
#include <optional>
#include <string>
#include <vector>

struct Options {
    bool headless = false, checkContent = false, developer = false, help = false;
    bool autoplay = false, child = false;  // who plays
    bool summary = false, unseen = false, diary = false, looks = false, misfits = false, reports = false;  // what is written down
    std::optional<double> seconds;  // simulated when headless, else real
    std::uint64_t seed = 0;
    double away = 0;  // hours
    int mischief = 0;  // games
    int film = 0;     // pictures before the last one
    std::string data, scene, levels, screenshot, sound, language, press, command;
    Habits habits;  // of the scripted player
    Vector2Int size = Screen::usualSize;

    /// Says what is wrong with the words, and uses none of them then.
    static std::optional<Options> Read(const std::vector<std::string>& words, std::string& problem);
    static std::string GetHelp();

    bool IsPlayer() const { return !headless && !autoplay && !child; }  // somebody sits there

private:
    std::string FindContradiction() const;
};

// Options of the scripted player, to measure what a part of the game is worth to him: "--without perks", "--taps never".
#pragma once
#include <string>
#include <vector>

class SceneObject;

struct Habits {
    std::string without;        // one of GetThings(), whose buttons he never touches
    std::string taps = "usual"; // how often he taps in battle: one of GetPaces()

    static std::vector<std::string_view> GetThings();
    static std::vector<std::string_view> GetPaces() { return {"never", "usual", "always"}; }
    bool Avoids(const SceneObject&) const;
    /// Finishes the quests and tutorials that ask for what he leaves out: else he would miss all that comes after them.
    void PassQuests() const;
};

// How a scripted player differs from others, so that one can measure what a thing is worth: "--without perks", "--taps never".
#pragma once
#include <string>
#include <vector>

class SceneObject;

struct Habits {
    std::string without;        // one of GetThings(): he never touches what belongs to it
    std::string taps = "usual"; // in battle, one of GetPaces()

    static std::vector<std::string_view> GetThings();
    static std::vector<std::string_view> GetPaces() { return {"never", "usual", "always"}; }
    bool Avoids(const SceneObject&) const;
    /// He is past the quests and lessons that ask for what he leaves out: else he would miss all that comes after them.
    void PassQuests() const;
};

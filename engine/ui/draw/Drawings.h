// The drawings of icons, as texts of SVG, in a square of 512. The theme has a few of its own; the rest comes from the icon set
// in node_modules. That is large, so the drawings in use are kept in a small file under build/, and only a new one makes the
// program read the whole set once more.
#pragma once
#include <filesystem>
#include <string>
#include <string_view>
#include <unordered_map>

class Drawings {
public:
    Drawings();
    ~Drawings();

    /// Empty for one that does not exist.
    std::string Find(std::string_view name);
    std::string Suggest(std::string_view wrong);  // "; did you mean ...?"

private:
    bool LoadAll();

    std::filesystem::path shelf;
    std::unordered_map<std::string, std::string> known, all;
    bool hasNew = false, hasLoadedAll = false;
};

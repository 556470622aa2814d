// The drawings of icons, as texts of SVG, in a square of 512. The theme has a few of its own; the rest comes from the icon set
// in node_modules. That is large, so the drawings in use are kept in a small file of their own, and only a new one makes the
// program read the whole set once more.
#pragma once
#include <cstdint>
#include <filesystem>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

class Drawings {
public:
    Drawings();
    ~Drawings();

    /// Empty for one that does not exist.
    std::string Find(std::string_view name);
    std::string Suggest(std::string_view wrong);  // "; did you mean ...?"

    /// Which part of its square a drawing takes across, 0 to 1: beside letters it needs no more.
    struct Span {
        float left = 0, right = 1;
    };
    Span GetSpan(const std::string& name);

    /// How much of each texel it covers, `side` texels a side. Empty when it can't be read.
    static std::vector<std::uint8_t> Render(const std::string& drawing, int side);

private:
    bool LoadAll();

    std::filesystem::path shelf;
    std::unordered_map<std::string, std::string> known, all;
    std::unordered_map<std::string, Span> spans;
    bool hasNew = false, hasLoadedAll = false;
};

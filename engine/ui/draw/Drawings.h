// The drawings of icons, as SVG text in a square of 512. The theme has a few of its own; the rest comes from the icon set in
// node_modules. That set is large, so the drawings in use are kept in a small file, and the set is only read when a drawing is
// missing there.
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

    /// The SVG text of a drawing; empty if it does not exist.
    std::string Find(std::string_view name);
    std::string Suggest(std::string_view wrong);  // "; did you mean ...?"

    /// The left and right end of a drawing within its square, 0 to 1: pictures in a text get only that width.
    struct Span {
        float left = 0, right = 1;
    };
    Span GetSpan(const std::string& name);

    /// Renders a drawing as a square of `side` x `side` coverage values. Empty if the SVG text can't be read.
    static std::vector<std::uint8_t> Render(const std::string& drawing, int side);

private:
    bool LoadAll();

    std::filesystem::path shelf;
    std::unordered_map<std::string, std::string> known, all;
    std::unordered_map<std::string, Span> spans;
    bool hasNew = false, hasLoadedAll = false;
};

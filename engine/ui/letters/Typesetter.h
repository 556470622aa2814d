// Makes letters of texts, once, at no particular size: wrapping and shrinking are then sums. None of the languages runs from
// right to left, so nothing is reordered.
#pragma once
#include "engine/object/Math.h"
#include "engine/ui/letters/TextLines.h"
#include "engine/ui/look/IconLook.h"
#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

struct Glyph;

/// One drawn letter or picture. Lengths are shares of the type size.
struct Letter {
    static constexpr float pictureSide = 1.15f;
    Glyph* glyph = nullptr;  // none for a picture
    std::uint32_t picture = 0;
    Vector2 offset{0};
    float advance = 0, size = 1;
    Color color{0, 0, 0, 0};  // transparent: as the ink says
    bool isBlank = false;
    bool mayBreakAfter = false, endsLine = false;
};

struct ShapedText {
    std::vector<Letter> letters;
    std::vector<IconLook> pictures;
    float width = 0;   // where nothing but the text itself breaks its lines
    int breaks = 0;    // that the text itself asks for
    float indent = 0;  // of every line, a share of the width there is
};

class Typesetter {
public:
    static Typesetter& Get();

    std::shared_ptr<const ShapedText> Shape(std::string_view text, std::string_view font);
    /// Breaks it into lines of that width, a share of the type size.
    static void Wrap(const ShapedText&, float room, std::vector<TextLine>& lines);
    /// Breaks the text into as many lines as allowed, and shrinks it to 70 percent at most.
    static void Fit(TextLines&, float width, float size, int mostLines);

private:
    struct Style;
    void ShapeRun(std::string_view utf8, const Style&, ShapedText&);
    bool TakeTag(std::string_view tag, Style&, ShapedText&);
    void Forget();

    struct Hash {
        using is_transparent = void;
        std::size_t operator()(std::string_view key) const { return std::hash<std::string_view>()(key); }
    };
    std::unordered_map<std::string, std::shared_ptr<const ShapedText>, Hash, std::equal_to<>> known;
    std::string key;
    std::u32string run;
};

// Turns texts into letters with their places ("shaping"), breaks them into lines and shrinks them to fit. Shaping is independent
// of the size and happens once for each text. No language of the game runs from right to left, so nothing is reordered.
#pragma once
#include "engine/data/TextMap.h"
#include "engine/object/Math.h"
#include "engine/ui/letters/TextLines.h"
#include "engine/ui/look/IconLook.h"
#include <memory>
#include <string>
#include <vector>

struct Glyph;

/// One drawn letter or picture. Lengths are shares of the type size.
struct Letter {
    static constexpr float pictureSide = 1.15f;
    Glyph* glyph = nullptr;  // null for a picture
    std::uint32_t picture = 0;
    Vector2 offset{0};
    float advance = 0, size = 1;
    Color color{0, 0, 0, 0};  // transparent: the colour of the ink
    bool isBlank = false;
    bool mayBreakAfter = false, endsLine = false;
};

struct ShapedText {
    std::vector<Letter> letters;
    std::vector<IconLook> pictures;
    float width = 0;   // of the longest line, if only the text's own line breaks count
    int breaks = 0;    // number of line breaks in the text itself
    float indent = 0;  // of every line, as a share of the available width
};

class Typesetter {
public:
    static Typesetter& Get();

    std::shared_ptr<const ShapedText> Shape(std::string_view text, std::string_view font);
    /// Breaks the text into lines; `room` is their width divided by the type size.
    static void Wrap(const ShapedText&, float room, std::vector<TextLine>& lines);
    /// Breaks the text into `mostLines` lines at most, and shrinks it for that if need be, down to 70 percent.
    static void Fit(TextLines&, float width, float size, int mostLines);

private:
    struct Style;
    void ShapeRun(std::string_view utf8, const Style&, ShapedText&);
    bool TakeTag(std::string_view tag, Style&, ShapedText&);
    void Forget();

    TextMap<std::shared_ptr<const ShapedText>> known;
    std::string key;
    std::u32string run;
};

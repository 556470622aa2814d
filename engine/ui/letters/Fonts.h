// The fonts that the theme names. Each is a stack of files, searched in this order: Latin, Cyrillic, Japanese (only for players
// who read Japanese), and one for all of Asia.
#pragma once
#include "engine/object/Math.h"
#include <map>
#include <string>
#include <unordered_map>
#include <vector>

struct FT_LibraryRec_;
struct FT_FaceRec_;
struct hb_font_t;

/// One glyph of a font file. Lengths are shares of the type size, from the pen's place on the baseline; y down.
struct Glyph {
    FT_FaceRec_* file = nullptr;
    std::uint32_t number = 0;
    float bold = 0;
    bool isBlank = false;

    // Filled in by Atlas::DrawGlyph.
    bool isDrawn = false;
    Rect box, texels;
};

class Fonts {
public:
    static constexpr int pixels = 48;  // the type size at which glyphs are measured and rendered, whatever size is shown

    Fonts();
    ~Fonts();
    Fonts(const Fonts&) = delete;

    struct File {
        FT_FaceRec_* face = nullptr;
        hb_font_t* shaper = nullptr;
        float bold = 0;
        int number = 0;
    };
    const std::vector<File>& GetStack(std::string_view font);
    Glyph& GetGlyph(const File&, std::uint32_t number);
    std::vector<std::string> Check();  // reports the Asian fonts that are missing

private:
    void Add(std::vector<File>&, const std::string& path, float bold);

    FT_LibraryRec_* library = nullptr;
    std::map<std::string, std::vector<File>, std::less<>> stacks;
    std::map<std::string, File> files;  // opened files, by path
    std::unordered_map<std::uint64_t, Glyph> glyphs;
    int count = 0;
};

// The fonts that the theme names. Each is a stack of files: Latin, Cyrillic, for Japanese players their own, and one for all of Asia.
#pragma once
#include "engine/object/Math.h"
#include <map>
#include <string>
#include <unordered_map>
#include <vector>

struct FT_LibraryRec_;
struct FT_FaceRec_;
struct hb_font_t;

/// One form of a letter in one file. Lengths are shares of the type size, from the pen on the baseline; y down.
struct Glyph {
    FT_FaceRec_* file = nullptr;
    std::uint32_t number = 0;
    float bold = 0;
    bool isBlank = false;

    // Known when it was first drawn.
    bool isDrawn = false;
    Rect box, texels;
};

class Fonts {
public:
    static constexpr int pixels = 48;  // at which letters are measured and drawn, for every size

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
    std::vector<std::string> Check();  // names the fonts for Asia that are missing

private:
    void Add(std::vector<File>&, const std::string& path, float bold);

    FT_LibraryRec_* library = nullptr;
    std::map<std::string, std::vector<File>, std::less<>> stacks;
    std::map<std::string, File> files;  // open ones, by path
    std::unordered_map<std::uint64_t, Glyph> glyphs;
    int count = 0;
};

/*
 * Opens font files when they are first needed and arranges them in stacks, one for each font name
 * with or without Japanese. A file is opened once and shared by all stacks that list it. Stacks
 * and glyphs are kept until the end, so references to them stay valid while others are added.
 */
#include "engine/ui/letters/Fonts.h"
#include "engine/system/Folders.h"
#include "engine/system/Log.h"
#include "engine/text/Texts.h"
#include "engine/ui/look/Theme.h"
#include <ft2build.h>
#include FT_FREETYPE_H
#include <hb-ft.h>

// Japanese players get a font of their own, as many characters have other strokes in Chinese. An installed game has both in its
// folder.
static constexpr const char* wideFont = "/usr/share/fonts/truetype/wqy/wqy-microhei.ttc";
static constexpr const char* japaneseFont = "/usr/share/fonts/truetype/vlgothic/VL-Gothic-Regular.ttf";

static std::string FindFont(const char* ofSystem) {
    auto brought = Folders::Game() / "fonts" / std::filesystem::path(ofSystem).filename();
    return std::filesystem::exists(brought) ? brought.string() : ofSystem;
}

Fonts::Fonts() { FT_Init_FreeType(&library); }

Fonts::~Fonts() {
    // Shapers go before their faces, and the library last, as it owns what the faces use. A file
    // that failed to open has neither.
    for (auto& [path, file] : files) {
        if (file.shaper) hb_font_destroy(file.shaper);
        if (file.face) FT_Done_Face(file.face);
    }
    FT_Done_FreeType(library);
}

const std::vector<Fonts::File>& Fonts::GetStack(std::string_view font) {
    bool isJapanese = Statics<Texts>().GetLanguage() == Language::ja;
    std::string key = fmt::format("{}{}", font, isJapanese ? " ja" : "");
    if (auto known = stacks.find(key); known != stacks.end()) return known->second;
    auto& stack = stacks[key];
    auto& fonts = Theme::Get().GetFonts();
    auto plan = fonts.find(font);
    // An unknown name gets the theme's first font. If the theme has none, the stack stays empty,
    // and callers must expect that.
    if (plan == fonts.end()) plan = fonts.begin();
    if (plan == fonts.end()) return stack;
    std::string folder = Folders::Game() / "node_modules/@fontsource" / plan->second.family / "files" / plan->second.family;
    for (const char* letters : {"-latin-", "-cyrillic-"}) Add(stack, folder + letters + std::to_string(plan->second.weight) + "-normal.woff2", 0);
    if (isJapanese) Add(stack, FindFont(japaneseFont), plan->second.wideBold + 0.01f);  // thickened more, as its strokes are thinner
    Add(stack, FindFont(wideFont), plan->second.wideBold);
    return stack;
}

void Fonts::Add(std::vector<File>& stack, const std::string& path, float bold) {
    File& file = files[path];
    if (!file.face) {
        if (FT_New_Face(library, path.c_str(), 0, &file.face)) return Log::Error("the font {} can't be read", path);
        FT_Set_Pixel_Sizes(file.face, 0, pixels);
        // Made after the size is set, since HarfBuzz takes its scale from the face. Without
        // hinting, widths aren't fitted to the pixels of this one size.
        file.shaper = hb_ft_font_create_referenced(file.face);
        hb_ft_font_set_load_flags(file.shaper, FT_LOAD_NO_HINTING);
    }
    // The number is new for each entry, even for a shared face: the same file in two stacks can
    // differ in boldness, and so needs separate glyphs.
    stack.push_back({file.face, file.shaper, bold, ++count});
}

std::vector<std::string> Fonts::Check() {
    std::vector<std::string> problems;
    for (const char* font : {wideFont, japaneseFont}) {
        std::vector<File> read;
        Add(read, FindFont(font), 0);
        if (read.empty()) problems.push_back(fmt::format("{} can't be read: without it these players see boxes in place of letters", font));
    }
    return problems;
}

Glyph& Fonts::GetGlyph(const File& file, std::uint32_t number) {
    // File number in the upper half of the key, glyph index in the lower: file 2, glyph 5 gives
    // 8589934597.
    auto [place, isNew] = glyphs.try_emplace(std::uint64_t(file.number) << 32 | number);
    if (isNew) place->second = {.file = file.face, .number = number, .bold = file.bold};
    return place->second;
}

/*
 * Turns text with tags into a row of letters, measured in shares of the type size, and breaks that
 * row into lines. Shape cuts the text at its tags, gives the runs between them to HarfBuzz and
 * keeps the result by font, language and text. Fit then tries smaller and smaller sizes on the
 * shaped letters, calling Wrap for each, until the text fits. The buffers `key` and `run` outlive
 * a call and are overwritten by the next.
 */
#include "engine/ui/letters/Typesetter.h"
#include "engine/object/Statics.h"
#include "engine/text/Texts.h"
#include "engine/ui/draw/Drawings.h"
#include "engine/ui/letters/Fonts.h"
#include "engine/ui/look/Theme.h"
#include <charconv>
#include <ft2build.h>
#include FT_FREETYPE_H
#include <hb.h>

Typesetter& Typesetter::Get() { return Statics<Typesetter>(); }

// What the tags read so far have set. It isn't a stack: a closing tag returns to the default, not
// to the value of an enclosing tag. `size` is a factor on the type size.
struct Typesetter::Style {
    std::string_view font;
    bool isBold = false;
    float size = 1;
    Color color{0, 0, 0, 0};
};

// A lead byte starts a letter with its own bits, and each following byte adds six: C3 A9 gives 3,
// then 3 << 6 | 0x29 = 0xE9, "é". A following byte with nothing before it is dropped.
static void DecodeUtf8(std::string_view utf8, std::u32string& text) {
    text.clear();
    for (unsigned char byte : utf8) {
        if (byte < 0x80) text += byte;
        else if (byte >= 0xC0) text += char32_t(byte & (byte < 0xE0 ? 0x1F : byte < 0xF0 ? 0x0F : 0x07));
        else if (!text.empty()) text.back() = text.back() << 6 | (byte & 0x3F);
    }
}

/// Whether a line may end between two letters. Chinese and Japanese break anywhere, but no line starts with a closing mark or a
/// small kana, words in katakana stay whole, and so does a number with its unit: "358日". Korean breaks at its spaces.
static bool MayBreakBetween(char32_t left, char32_t right) {
    static const std::u32string neverFirst = U"、。，．・：；？！）」』】〉》々ぁぃぅぇぉっゃゅょー%";
    static const std::u32string neverLast = U"（「『【〈《";
    static const std::u32string clinging = U"%!?:;»";  // these stay with the word before their space: "44 %", "Prêt ?"
    auto isIdeographic = [](char32_t c) { return (c >= 0x3000 && c < 0xA000) || (c >= 0xFF00 && c < 0xFFF0); };
    auto isKatakana = [](char32_t c) { return c >= 0x30A0 && c < 0x3100; };
    // The order of the tests counts: a space decides at once, before the rules for single marks
    // are asked.
    if (left == U' ') return clinging.find(right) == clinging.npos;
    if (left == U'-') return true;
    if (neverFirst.find(right) != neverFirst.npos || neverLast.find(left) != neverLast.npos) return false;
    if (isKatakana(left) && isKatakana(right)) return false;
    if (left >= U'0' && left <= U'9' && right >= 0x4E00) return false;
    // One side is enough, so a line may end between "A" and "日". Two Latin letters fail here, and
    // so do two Korean syllables, which lie above both ranges.
    return isIdeographic(left) || isIdeographic(right);
}

std::shared_ptr<const ShapedText> Typesetter::Shape(std::string_view text, std::string_view font) {
    // The line break keeps font and text apart in the key, and a change of language finds or makes
    // another entry.
    key.assign(font).append(Statics<Texts>().GetLanguage() == Language::ja ? " ja\n" : "\n").append(text);  // Japanese uses other glyphs
    if (auto found = known.find(key); found != known.end()) return found->second;
    auto shaped = std::make_shared<ShapedText>();
    Style style{font};
    for (std::size_t at = 0; at < text.size();) {
        std::size_t tag = std::min(text.find('<', at), text.size()), end = text.find('>', tag);
        // A "<" that is never closed is no tag, and all the rest is plain text. "Hi <b>you" gives
        // the run "Hi ", the tag "b" and the run "you".
        if (end == text.npos) tag = text.size();
        if (tag > at) ShapeRun(text.substr(at, tag - at), style, *shaped);
        at = tag;
        if (tag == text.size()) break;
        std::string_view word = text.substr(tag + 1, end - tag - 1);
        at = end + 1;
        if (!TakeTag(word, style, *shaped)) ShapeRun(text.substr(tag, at - tag), style, *shaped);
    }
    // Finds the widest line when only forced breaks count. Fit uses this width to see whether it
    // has to wrap at all.
    float line = 0;
    for (const Letter& letter : shaped->letters) {
        shaped->width = std::max(shaped->width, line += letter.advance);
        if (letter.endsLine) {
            ++shaped->breaks;
            line = 0;
        }
    }
    // A threshold for sweeping, not a limit: texts still in use stay, so the map may grow beyond
    // it.
    if (known.size() >= 4000) Forget();
    known.emplace(key, shaped);
    return shaped;
}

/// Drops the texts that nothing shows any more: timers and numbers leave thousands behind.
void Typesetter::Forget() {
    // A count of one means that only this map still holds the text.
    std::erase_if(known, [](auto& entry) { return entry.second.use_count() == 1; });
}

// "80%" gives 0.8, as reading stops at the sign. What can't be read counts as 100 percent.
static float ReadPercent(std::string_view text) {
    float percent = 100;
    std::from_chars(text.data(), text.data() + text.size(), percent);
    return percent / 100;
}

/// Ends the present line; two calls in a row leave an empty line.
static void EndLine(ShapedText& shaped) {
    // The mark needs a letter to sit on, so an empty line gets a blank one: "a", two breaks and
    // "b" make three lines.
    if (shaped.letters.empty() || shaped.letters.back().endsLine) shaped.letters.push_back({.isBlank = true});
    shaped.letters.back().endsLine = true;
}

/// Adds a picture to a text. It takes the width of its drawing, plus room for the outlines of the letters beside it.
static void AddPicture(const IconLook& look, float size, ShapedText& shaped) {
    constexpr float before = 0.1f, after = 0.24f;
    auto [left, right] = Statics<Drawings>().GetSpan(look.drawing);
    shaped.pictures.push_back(look);
    // `picture` is the index in `pictures` plus one. The offset takes away the empty margin at the
    // left of the drawing: if pictureSide were 1, a drawing from 0.2 to 0.8 at size 1 would shift
    // by -0.1 and advance by 0.94.
    shaped.letters.push_back({.picture = std::uint32_t(shaped.pictures.size()),
                              .offset = Vector2((before - left * Letter::pictureSide) * size, 0),
                              .advance = (before + (right - left) * Letter::pictureSide + after) * size,
                              .size = size,
                              .mayBreakAfter = false});
}

/// Applies a tag. False if it isn't one: then it is shown as text.
bool Typesetter::TakeTag(std::string_view tag, Style& style, ShapedText& shaped) {
    // Without a "=", npos + 1 wraps to 0 and the value would be the whole tag, so the next line
    // empties it. Quotes and a closing slash are stripped after that: sprite="coin"/ gives "coin".
    std::string_view name = tag.substr(0, tag.find_first_of("= ")), value = tag.substr(std::min(tag.size(), tag.find('=') + 1));
    if (tag.find('=') == tag.npos) value = {};
    while (!value.empty() && (value.front() == '"' || value.front() == '\'')) value.remove_prefix(1);
    while (!value.empty() && (value.back() == '"' || value.back() == '\'' || value.back() == '/' || value.back() == ' ')) value.remove_suffix(1);
    if (name == "sprite") {
        AddPicture(IconLook::Of(std::string(value)), style.size, shaped);
    } else if (name == "color") {
        style.color = Theme::Get().FindColor(value).value_or(Color{0, 0, 0, 0});
    } else if (name == "/color") {
        style.color = {0, 0, 0, 0};
    } else if (name == "size") {
        style.size = ReadPercent(value);
    } else if (name == "/size") {
        style.size = 1;
    } else if (name == "b" || name == "/b") {
        style.isBold = name == "b";
    } else if (name == "indent") {
        // Holds for the whole text, wherever the tag stands; the closing tag changes nothing.
        shaped.indent = ReadPercent(value);
    } else if (name == "br" || name == "br/") {
        EndLine(shaped);
    } else {
        // These are accepted without effect, so that they don't show up as text.
        return name == "i" || name == "/i" || name == "/indent";
    }
    return true;
}

static void AddLetters(hb_buffer_t* buffer, const Fonts::File& file, std::u32string_view run, float size, const Color& color, ShapedText& shaped) {
    unsigned count = 0;
    const auto* info = hb_buffer_get_glyph_infos(buffer, &count);
    const auto* place = hb_buffer_get_glyph_positions(buffer, nullptr);
    // HarfBuzz gives 64ths of a pixel at the size the fonts were opened with: an advance of 1536
    // is 24 of 48 pixels, or 0.5. Its y points up, so the offset is negated below.
    const float unit = size / (64 * Fonts::pixels);
    for (unsigned i = 0; i < count; ++i) {
        // Clusters are indices into the whole run, because ShapeRun passes all of it with an
        // offset. After the last character no neighbour is known, so only a space allows a break
        // there.
        std::size_t next = info[i].cluster + 1;
        shaped.letters.push_back({.glyph = &Statics<Fonts>().GetGlyph(file, info[i].codepoint),
                                  .offset = Vector2(float(place[i].x_offset), -float(place[i].y_offset)) * unit,
                                  .advance = float(place[i].x_advance) * unit,
                                  .size = size,
                                  .color = color,
                                  .isBlank = run[info[i].cluster] == U' ',
                                  .mayBreakAfter = next < run.size() ? MayBreakBetween(run[next - 1], run[next]) : run[next - 1] == U' '});
    }
}

/// Adds the letters of a run of text. Neighbours of one font file are shaped together, since letters can change their form beside
/// others.
void Typesetter::ShapeRun(std::string_view utf8, const Style& style, ShapedText& shaped) {
    auto& fonts = Statics<Fonts>();
    // Only "plain" has a bold partner; in other fonts the bold tag changes nothing.
    auto& stack = fonts.GetStack(style.isBold && style.font == "plain" ? "strong" : style.font);
    if (stack.empty()) return;
    DecodeUtf8(utf8, run);
    // The first file that has the letter wins. If none has it, the first file shows its sign for a
    // missing glyph. Files are compared by address below, so this must return the stack's own
    // entries.
    auto choose = [&](char32_t letter) -> const Fonts::File& {
        for (auto& file : stack)
            if (FT_Get_Char_Index(file.face, letter)) return file;
        return stack.front();
    };
    hb_buffer_t* buffer = hb_buffer_create();
    for (std::size_t begin = 0, end = 0; begin < run.size(); begin = end) {
        if (run[begin] == U'\n') {
            EndLine(shaped);
            end = begin + 1;
            continue;
        }
        const Fonts::File& file = choose(run[begin]);
        while (end < run.size() && run[end] != U'\n' && &choose(run[end]) == &file) ++end;
        hb_buffer_reset(buffer);
        // The whole run is passed, with the part to shape marked in it, so that HarfBuzz sees the
        // letters on both sides.
        hb_buffer_add_utf32(buffer, reinterpret_cast<const std::uint32_t*>(run.data()), int(run.size()), unsigned(begin), int(end - begin));
        hb_buffer_guess_segment_properties(buffer);
        hb_shape(file.shaper, buffer, nullptr, 0);
        AddLetters(buffer, file, run, style.size, style.color, shaped);
    }
    hb_buffer_destroy(buffer);
}

// Fills each line as far as it goes; `room` is in shares of the type size. With letters of 0.5 and
// a room of 2, "ab cd" overflows at "d": the line ends after the space, "c" moves down with its
// 0.5, and the trimmed lines are both 1 wide. An empty text still gets one line.
void Typesetter::Wrap(const ShapedText& text, float room, std::vector<TextLine>& lines) {
    auto& letters = text.letters;
    lines.assign(1, {});
    std::size_t lastBreak = 0;
    float widthAtBreak = 0;
    for (std::size_t i = 0; i < letters.size(); ++i) {
        // Blanks may hang over the edge, as they are trimmed at the end. A word without a break in
        // this line stays whole and sticks out, which Fit notices by its width.
        if (lines.back().width + letters[i].advance > room && !letters[i].isBlank && lastBreak > lines.back().begin) {
            TextLine next{lastBreak, i, lines.back().width - widthAtBreak};
            lines.back().end = lastBreak;
            lines.back().width = widthAtBreak;
            lines.push_back(next);
        }
        lines.back().width += letters[i].advance;
        lines.back().end = i + 1;
        if (letters[i].mayBreakAfter) {
            lastBreak = i + 1;
            widthAtBreak = lines.back().width;
        }
        // A break after the very last letter opens no further line.
        if (letters[i].endsLine && i + 1 < letters.size()) lines.push_back({i + 1, i + 1, 0});
    }
    for (TextLine& line : lines)
        while (line.end > line.begin && letters[line.end - 1].isBlank) line.width -= letters[--line.end].advance;
}

/// Avoids a short word alone in the last line: makes the lines narrower, as long as that adds no line.
static void KeepCompany(const ShapedText& text, float room, std::vector<TextLine>& lines) {
    std::vector<TextLine> narrower;
    // Narrows in steps of a tenth, to about half the room, until the last line fills a third of
    // it. The first try that changes the number of lines is thrown away, and the one before it
    // stays.
    for (float share = 0.9f; lines.size() > 1 && lines.back().width < room / 3 && share > 0.5f; share -= 0.1f) {
        Typesetter::Wrap(text, room * share, narrower);
        if (narrower.size() != lines.size()) return;
        lines = narrower;
    }
}

// Tries seven sizes, from 100 down to 70 percent. If none fits, the lines of the smallest stay,
// with isCut set: size 40 ends at 28. `text.text` must be set before.
void Typesetter::Fit(TextLines& text, float width, float size, int mostLines) {
    const ShapedText& shaped = *text.text;
    // One unit of slack, so that a text exactly as wide as its element isn't cut by rounding.
    float room = width * (1 - shaped.indent) + 1;
    for (int percent = 100; percent >= 70; percent -= 5) {
        text.size = size * float(percent) / 100;
        bool isShort = shaped.width * text.size <= room;
        Wrap(shaped, mostLines > 1 && !isShort ? room / text.size : 1e6f, text.lines);
        float widest = 0;
        for (const TextLine& line : text.lines) widest = std::max(widest, line.width * text.size);
        // Forced breaks come on top of the lines allowed: with mostLines 2 and one break, three
        // lines pass.
        text.isCut = widest > room || int(text.lines.size()) > std::max(mostLines, 1) + shaped.breaks;
        if (!text.isCut) return KeepCompany(shaped, room / text.size, text.lines);
    }
}

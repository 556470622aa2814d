// A text broken into the lines of its element. The letters are shaped once, independently of the size, so wrapping and shrinking
// only add up their widths.
#pragma once
#include <memory>
#include <vector>

struct ShapedText;

struct TextLine {
    std::size_t begin = 0, end = 0;  // indices of ShapedText::letters
    float width = 0;                 // as a share of the type size
};

struct TextLines {
    std::shared_ptr<const ShapedText> text;
    std::vector<TextLine> lines;
    float size = 0;      // units
    bool isCut = false;  // too long for its room, even at the smallest size allowed
};

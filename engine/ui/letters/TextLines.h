// A text as it stands in its element: shaped once, at no particular size, and broken into lines. Wrapping and shrinking are
// sums over the letters.
#pragma once
#include <memory>
#include <vector>

struct ShapedText;

struct TextLine {
    std::size_t begin = 0, end = 0;  // among the letters
    float width = 0;                 // a share of the type size
};

struct TextLines {
    std::shared_ptr<const ShapedText> text;
    std::vector<TextLine> lines;
    float size = 0;      // units
    bool isCut = false;  // too long, even as small as it may get
};

// One texture for letters and icons. It holds distances to their outline and not what they cover: so one entry serves every
// size, and outlines, shadows and bolder letters cost a subtraction. When a page is full another one opens below it: y runs on
// from page to page, and each is a layer of the texture.
#pragma once
#include "engine/object/Math.h"
#include <string>
#include <unordered_map>
#include <vector>

struct Glyph;

class Atlas {
public:
    static constexpr int side = 2048;
    static constexpr int reach = 8;  // texels around an outline within which distances are known
    static constexpr int noiseSide = 64;
    static constexpr int iconSize = 96;

    Atlas();
    ~Atlas();
    Atlas(const Atlas&) = delete;

    /// Places in texels, with a margin of `reach` on every side. They are drawn when they are first asked for.
    const Rect& GetIcon(const std::string& name);  // of no size when there is none
    void DrawGlyph(Glyph&);

    void Bind();  // with all that is new

private:
    Rect Add(const std::uint8_t* coverage, int width, int height, int pitch);
    void AddNoise();
    Rect Reserve(int width, int height);
    void SpreadDistance(float* cells, int count, int step);

    std::unordered_map<std::string, Rect> icons;
    std::vector<std::uint8_t> texels;
    std::vector<float> outside, inside, value, border;
    std::vector<int> site;
    int penX = 0, penY = 0, rowHeight = 0;
    int firstNew = 0, sentPages = 0;  // rows
    unsigned texture = 0;
};

// One texture for all letters and icons. Each texel holds the distance to their outline instead of their coverage: so one entry
// serves every size, and outlines, shadows and bolder letters only cost a subtraction. When a page is full, a new one is added
// below it: y counts on from page to page, and each page is a layer of the texture.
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

    /// Both draw the entry when it is first asked for. Places are in texels and include a margin of `reach` on every side.
    const Rect& GetIcon(const std::string& name);  // an empty rectangle if there is no such drawing
    void DrawGlyph(Glyph&);

    void Bind();  // binds the texture and uploads what is new

private:
    Rect Add(const std::uint8_t* coverage, int width, int height, int pitch);
    void AddNoise();
    Rect Reserve(int width, int height);
    void SpreadDistance(float* cells, int count, int step);
    void AddLayer();

    std::unordered_map<std::string, Rect> icons;
    std::vector<std::uint8_t> texels;  // of the page that is being filled
    std::vector<float> outside, inside, value, border;
    std::vector<int> site;
    int page = 0, penX = 0, penY = 0, rowHeight = 0;
    int firstNew = 0, layers = 0;  // the first row of the page that isn't uploaded yet; the layers of the texture
    unsigned texture = 0;
};

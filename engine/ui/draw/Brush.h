// What elements draw themselves with: boxes, icons, lines of text, live pictures. Lengths are units of the element that is being
// drawn, from its upper left; y down.
#pragma once
#include "engine/ui/draw/ShapeList.h"
#include "engine/ui/letters/TextLines.h"
#include "engine/ui/look/IconLook.h"
#include "engine/ui/look/Surface.h"
#include "engine/ui/look/TextLook.h"
#include "engine/ui/look/Tint.h"

class Atlas;
class Paintings;

class Brush {
public:
    /// What elements inherit from those above them.
    struct State {
        Vector2 corner{0}, across{1, 0}, down{0, -1};  // in pixels: the upper left corner, and one unit in each direction
        Vector4 clip{0};                               // left, low, right, high, in pixels
        float alpha = 1;
        Color lip{0, 0, 0, 0};                         // the lip colour of the button below: letters on it are outlined in that colour
        bool isGrey = false;
        glm::mat2 bend{1};                             // with `moved`: how skeletons and pressed buttons move the pixels of all below them
        Vector2 moved{0};
    } state;

    Brush(Atlas& atlas, Paintings& paintings, ShapeList& shapes) : atlas(atlas), paintings(paintings), shapes(shapes) {}

    void Box(const Rect&, const Surface&, const Tint& = {});
    void Icon(const IconLook&, const Rect&, const Ink&, const Tint&, float outline);
    void Rays(const Rect&, const Ink&, const Tint&);
    /// Draws one line of text; `from` is its left end, at half its height.
    void Line(const TextLines&, const TextLine&, Vector2 from, const Ink&, const Tint&);
    void Live(unsigned texture, const Rect&, bool moves = false);  // `moves`: the texture is drawn anew in each frame
    bool Painting(const std::string& name, const Rect&);  // false while it is still being painted
    void ClipTo(const Rect&);  // until the state is set back

    // The dark veil of a Spotlight: one a frame at most. Its holes are given in pixels.
    static constexpr std::size_t mostHoles = 8;
    void BeginVeil() { holes.clear(); }
    void AddHole(Vector2 middle, Vector2 half) { if (holes.size() < mostHoles) holes.emplace_back(middle, half); }
    void Veil(const Rect&, const Color&);
    const std::vector<Vector4>& GetHoles() const { return holes; }

private:
    /// What all letters of a line share.
    struct LetterPaint {
        float size, baseline;
        Color above, below, rim;
        float alpha;
    };
    void DrawLetter(const struct Letter&, float x, const LetterPaint&, const Ink* outline);  // with an outline draws only that
    DrawnShape Begin(const Rect&) const;
    void AddBox(const DrawnShape&);
    ShapeColor Paint(Color, float alpha = 1) const;
    Color GetLine(const Ink& ink) const { return state.lip.a > 0 ? state.lip : ink.line; }

    Atlas& atlas;
    Paintings& paintings;
    ShapeList& shapes;
    std::vector<Vector4> holes;
};

/*
 * Turns boxes, icons, lines of text and live pictures into DrawnShape instances and appends them
 * to the shape list; the graphics card isn't touched here. Lengths come in units of the current
 * element, and the public state says where that element lies in pixels, so the state must be set
 * before a call and counts only for shapes made after it. Begin fills in the place and the clip,
 * Paint turns a colour into the one sent, with the inherited greyness and opacity. Letters and
 * icons are drawn into the atlas the first time they are needed.
 */
#include "engine/ui/draw/Brush.h"
#include "engine/ui/draw/Atlas.h"
#include "engine/ui/draw/Paintings.h"
#include "engine/ui/letters/Fonts.h"
#include "engine/ui/letters/Typesetter.h"

static Color Shade(const Color& color, const Color& by) { return {color.r * by.r, color.g * by.g, color.b * by.b, color.a * by.a}; }

// The weights add up to 1, so white stays white and pure red becomes a grey of 0.3.
ShapeColor Brush::Paint(Color color, float alpha) const {
    if (state.isGrey) color.r = color.g = color.b = color.r * 0.3f + color.g * 0.55f + color.b * 0.15f;
    return {color, state.alpha * alpha};
}

// Only the middle is turned into pixels; the half size stays in units, with across and down as its
// scale and direction. With the corner at (0, 600), across (1, 0) and down (0, -1), a box {10, 20,
// 100, 40} gets the half size (50, 20) and the middle (60, 560).
DrawnShape Brush::Begin(const Rect& box) const {
    Vector2 half = Vector2(box.width, box.height) * 0.5f, middle = Vector2(box.x, box.y) + half;
    Vector2 centre = state.corner + state.across * middle.x + state.down * middle.y;
    return {.across = state.across, .down = state.down, .middle = centre, .half = half, .clip = state.clip};
}

void Brush::Box(const Rect& box, const Surface& look, const Tint& tint) {
    if (box.width <= 0 || box.height <= 0) return;
    // The spread widens all four sides, while the sink lowers only the upper side: with a height
    // of 100, a sink of 6 and no spread the face reaches from 6 to 100.
    Rect face{box.x - look.spread, box.y + look.sink - look.spread, box.width + 2 * look.spread, box.height - look.sink + 2 * look.spread};
    auto shaded = [&](const Color& color) { return Shade(color, tint.color); };
    auto shape = [&](const Rect& place) {
        DrawnShape made = Begin(place);
        // At most half of the shorter side, so a very large radius gives a pill.
        made.radius = std::min({look.radius, made.half.x, made.half.y});
        made.edgeWidth = look.edgeWidth;
        made.drop = look.drop;
        made.blur = look.blur;
        made.burn = look.burn;
        made.edge = Paint(shaded(look.edge));
        made.shadow = Paint(shaded(look.shadow));
        return made;
    };
    bool hasLip = look.lip > 0;
    if (hasLip) {
        DrawnShape lip = shape(face);
        // The lip has the full height and is added first; the front, shorter by look.lip, then
        // covers all but its lowest strip.
        lip.above = lip.below = Paint(shaded(look.lipColor));
        AddBox(lip);
        face.height -= look.lip;
    }
    DrawnShape front = shape(face);
    front.shine = look.shine;
    front.above = Paint(shaded(look.above));
    front.below = Paint(shaded(look.below));
    // The lip already casts the shadow; one of the front would fall on the lip.
    if (hasLip) front.shadow = {};
    AddBox(front);
}

/// Draws a large box in parts: its inside is only a gradient, and far cheaper to draw than its rim.
void Brush::AddBox(const DrawnShape& whole) {
    shapes.Hide(whole);
    std::uint32_t kind = whole.burn > 0 ? ShapeKind::Burnt : ShapeKind::Box;
    // The length of one pixel in units. The determinant is the area of one unit in pixels: at a
    // scale of 2 it is 4, so this is 0.5. The lower limit avoids a division by zero for an element
    // that is scaled to nothing.
    float pixel = 1 / std::max(std::sqrt(std::abs(whole.across.x * whole.down.y - whole.across.y * whole.down.x)), 1e-4f);
    float blur = whole.shadow.a ? whole.blur : 0, drop = whole.shadow.a ? std::abs(whole.drop) : 0;
    Vector2 outer = whole.half + pixel + whole.burn + blur + Vector2(0, drop);
    // The depth, from each side inwards, in which the box is more than a gradient. With a radius
    // of 20, an edge of 3 and a pixel of 1 it is the larger of 20 and 12.
    float rim = std::max({whole.radius, whole.edgeWidth > 0 || whole.shine > 0 ? whole.edgeWidth + 8 + pixel : 0, whole.burn * 5.6f});
    Vector2 inner = whole.half - rim;
    constexpr float worthIt = 20000;  // pixels
    auto add = [&](std::uint32_t kind, DrawnShape part, float left, float top, float right, float bottom) {
        part.texels = {left, top, right, bottom};
        if (left < right && top < bottom) shapes.Add(kind, part);
    };
    // The signs are tested first, because two negative sides would multiply to a positive area.
    // The limit is turned from pixels into square units. With a rim of 20, a box of 400 x 200 at
    // scale 1 has an inside of 360 x 160, which is 57600 pixels and gets split; smaller insides
    // are not worth five shapes.
    if (inner.x <= 0 || inner.y <= 0 || 4 * inner.x * inner.y < worthIt * pixel * pixel) return add(kind, whole, -outer.x, -outer.y, outer.x, outer.y);
    bool hasRim = rim > 0 || whole.shadow.a;
    if (hasRim) {
        // The upper and lower strips take the full width and the side strips fit between them: no
        // pixel is covered twice, which would show in translucent boxes.
        add(kind, whole, -outer.x, -outer.y, outer.x, -inner.y);
        add(kind, whole, -outer.x, inner.y, outer.x, outer.y);
        add(kind, whole, -outer.x, -inner.y, -inner.x, inner.y);
        add(kind, whole, inner.x, -inner.y, outer.x, inner.y);
    }
    add(ShapeKind::Plain, whole, -inner.x, -inner.y, inner.x, inner.y);
}

/// Draws the rays behind an award in a shader: they are often larger than the window, where an icon of the atlas would show
/// steps.
void Brush::Rays(const Rect& box, const Ink& ink, const Tint& tint) {
    DrawnShape shape = Begin(box);
    shape.above = Paint(tint.isSet ? tint.color : ink.above);
    shape.below = Paint(tint.isSet ? tint.color : ink.below);
    shape.texels = {-shape.half, shape.half};
    shapes.Add(ShapeKind::Rays, shape);
}

void Brush::Icon(const IconLook& look, const Rect& box, const Ink& ink, const Tint& tint, float outline) {
    if (ink.isRays) return Rays(box, ink, tint);
    const Rect& texels = atlas.GetIcon(look.drawing);
    if (texels.width <= 0) return;
    // A box of 96 units shows one texel per unit and gets a margin of 8; one of 48 gets 0.5 and 4.
    // The place below grows by this margin because the atlas entry includes it.
    float texel = box.width / Atlas::iconSize, margin = texel * Atlas::reach;
    // The smaller of the wanted outline and what the margin has room for, but not below 0: a
    // margin of 4 cuts an outline of 4 down to 2.4. The outline must not be negative, as it is the
    // upper limit of the clamp.
    outline = std::clamp(margin - 1.6f, 0.f, outline);
    DrawnShape shape = Begin({box.x - margin, box.y - margin, box.width + 2 * margin, box.height + 2 * margin});
    shape.texels = {texels.x, texels.y, texels.width, texels.height};
    shape.edgeWidth = shape.grow = outline;
    shape.texelSize = texel;
    shape.drop = outline * 0.8f;
    // A set tint replaces the colours of a silhouette. Drawings with colours of their own are only
    // multiplied by it, so their parts stay distinct.
    bool takesTint = look.isSilhouette && tint.isSet;
    shape.above = Paint(takesTint ? tint.color : Shade(look.isSilhouette ? ink.above : look.above, tint.color));
    shape.below = Paint(takesTint ? tint.color : Shade(look.isSilhouette ? ink.below : look.below, tint.color));
    // The outline keeps its colour under a tint and only fades with it.
    shape.edge = Paint(ink.line, tint.color.a);
    if (outline > 0) shape.shadow = shape.edge;
    shapes.Add(ShapeKind::Sprite, shape);
}

static constexpr float capitals = 0.7f;  // the height of capital letters, a share of the type size

/// Draws all outlines first and then the letters: otherwise each outline would cover the letter before it.
void Brush::Line(const TextLines& text, const TextLine& line, Vector2 from, const Ink& ink, const Tint& tint) {
    const Color only{1, 1, 1, tint.color.a};  // only its opacity
    // The line is given at half its height, so the baseline lies half a capital below: at size 40
    // capitals are 28 high and reach from 14 above the middle to 14 below.
    const LetterPaint paint{text.size, from.y + text.size * capitals / 2, tint.isSet ? tint.color : Shade(ink.above, only),
                            tint.isSet ? tint.color : Shade(ink.below, only), Shade(GetLine(ink), only), tint.color.a};
    for (bool isOutline : {true, false}) {
        float pen = from.x;
        for (std::size_t i = line.begin; i < line.end; ++i) {
            const Letter& letter = text.text->letters[i];
            // Advances and offsets are shares of the text size, while the glyph itself scales with
            // the size of the letter, too. The pen starts anew in each pass, so outlines and
            // letters meet at the same x.
            float size = text.size * letter.size, x = std::exchange(pen, pen + letter.advance * text.size);
            // Pictures count from 1, and 0 means none. They are drawn in the second pass only,
            // since Icon adds the outline itself.
            if (letter.picture > 0 && !isOutline) {
                float side = size * Letter::pictureSide;
                Rect place{x + letter.offset.x * text.size, from.y - side / 2, side, side};
                Icon(text.text->pictures[letter.picture - 1], place, ink, only, std::max(ink.outline, 4.f));
            }
            if (letter.glyph) DrawLetter(letter, x, paint, isOutline ? &ink : nullptr);
        }
    }
}

void Brush::DrawLetter(const Letter& letter, float x, const LetterPaint& paint, const Ink* outline) {
    Glyph& glyph = *letter.glyph;
    // Must come before the box and the texels are read, because drawing the glyph gives it its
    // place in the atlas.
    if (!glyph.isDrawn) atlas.DrawGlyph(glyph);
    if (glyph.isBlank || (outline && outline->outline <= 0)) return;
    float size = paint.size * letter.size, texel = glyph.box.width * size / glyph.texels.width;
    DrawnShape shape = Begin({x + glyph.box.x * size + letter.offset.x * paint.size, paint.baseline + glyph.box.y * size + letter.offset.y * paint.size,
                         glyph.box.width * size, glyph.box.height * size});
    shape.texels = {glyph.texels.x, glyph.texels.y, glyph.texels.width, glyph.texels.height};
    shape.grow = glyph.bold * size;
    shape.texelSize = texel;
    if (outline) {
        shape.grow += std::min(outline->outline, Atlas::reach * texel - 1.6f);  // the atlas knows no larger distance
        shape.drop = outline->drop;
        shape.above = shape.below = shape.shadow = Paint(paint.rim);
    } else if (letter.color.a > 0) {
        // A letter with a colour of its own ignores gradient and tint, and takes only the opacity
        // of the tint.
        shape.above = shape.below = Paint(letter.color, paint.alpha);
    } else {  // the gradient spans the capitals of the whole line, not the single letter
        // Heights are shares of the type size, measured down from the baseline: -0.7, the top of
        // the capitals, gives 0 and the upper colour, -0.35 gives the middle, and all below the
        // baseline keeps the lower colour.
        auto at = [&](float y) { return Paint(Mix(paint.above, paint.below, std::clamp(y / capitals + 1, 0.f, 1.f))); };
        shape.above = at(glyph.box.y);
        shape.below = at(glyph.box.y + glyph.box.height);
    }
    shapes.Add(outline ? ShapeKind::Sprite : ShapeKind::Letter, shape);
}

void Brush::Live(unsigned texture, const Rect& box, bool moves) {
    DrawnShape shape = Begin(box);
    shape.above = shape.below = Paint({1, 1, 1, 1});
    // Paint can only turn the flat colour grey, and white stays white: so the shader has to be
    // told to do it with the picture.
    shape.shine = float(state.isGrey);
    shape.texels = {-shape.half, shape.half};
    shapes.Add(ShapeKind::Live + texture, shape, moves);
}

bool Brush::Painting(const std::string& name, const Rect& box) {
    // Asks for the width in pixels, so that the painting fits the size at which it is shown.
    unsigned texture = paintings.Get(name, box.width * glm::length(state.across));
    if (texture) Live(texture, box);
    return texture != 0;
}

/// Draws the veil in up to three parts: only the rows beside holes use the shader that looks for them, which costs ten times as
/// much without a graphics card.
void Brush::Veil(const Rect& box, const Color& color) {
    constexpr float soft = 15;  // units of the soft edge of a hole, as in the shader
    DrawnShape shape = Begin(box);
    shape.above = shape.below = Paint(color);
    // Without holes these values stay crossed, and the clamps below turn both into the lower end:
    // the first plain part then covers everything and the other two are empty.
    float end = shape.half.y, top = end, bottom = -end;
    for (const Vector4& hole : holes) {
        // From pixels to units from the middle of the veil. With the middle at 300 and down.y at
        // -0.5, a hole at 350 with half a height of 40 lies at -100 and reaches 80 + 15 units:
        // rows -195 to -5.
        float middle = (hole.y - shape.middle.y) / shape.down.y, reach = hole.w / std::abs(shape.down.y) + soft;
        top = std::min(top, middle - reach);
        bottom = std::max(bottom, middle + reach);
    }
    // Holes may lie partly or wholly outside of the veil. As bottom can't get above top, the three
    // parts always adjoin without overlap.
    top = std::clamp(top, -end, end);
    bottom = std::clamp(bottom, top, end);
    auto add = [&](std::uint32_t kind, float from, float to) {
        shape.texels = {-shape.half.x, from, shape.half.x, to};
        if (from < to) shapes.Add(kind, shape, kind == ShapeKind::Veil);  // holes may move
    };
    add(ShapeKind::Plain, -end, top);
    add(ShapeKind::Veil, top, bottom);
    add(ShapeKind::Plain, bottom, end);
}

void Brush::ClipTo(const Rect& rect) {
    Vector2 first = state.corner + state.across * rect.x + state.down * rect.y;
    Vector2 last = first + state.across * rect.width + state.down * rect.height;
    // Down usually points to lower y, so the first corner is the upper one and the corners must be
    // sorted into low and high. The result is cut with the present clip: a clip within another can
    // only narrow it.
    Vector2 low = glm::max(glm::min(first, last), Vector2(state.clip)), high = glm::min(glm::max(first, last), Vector2(state.clip.z, state.clip.w));
    state.clip = {low, high};
}

#include "engine/ui/draw/Brush.h"
#include "engine/data/Content.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/draw/Atlas.h"
#include "engine/ui/letters/Fonts.h"
#include "engine/ui/letters/Typesetter.h"

REGISTER(Sprite);

IconLook IconLook::Of(const std::string& name, const Ink& ink) {
    if (const Sprite* sprite = Statics<Content>().Find<Sprite>(name)) return Of(*sprite, ink);
    return {name, ink.above, ink.below, true};
}
IconLook IconLook::Of(const Sprite& sprite, const Ink& ink) {
    if (sprite.IsSilhouette()) return {sprite.icon, ink.above, ink.below, true};
    return {sprite.icon, sprite.above.color, sprite.below.isSet ? sprite.below.color : sprite.above.color, false};
}
void IconLook::Colour(const Tint& tint) {
    for (Color* color : {&above, &below}) {
        if (tint.isSet && isSilhouette) *color = {tint.color.r, tint.color.g, tint.color.b, color->a * tint.color.a};
        else *color = {color->r * tint.color.r, color->g * tint.color.g, color->b * tint.color.b, color->a * tint.color.a};
    }
}

ShapeColor Brush::Paint(Color color, float alpha) const {
    if (state.isGrey) color.r = color.g = color.b = color.r * 0.3f + color.g * 0.55f + color.b * 0.15f;
    return {color, state.alpha * alpha};
}

Shape Brush::Begin(const Rect& box) const {
    Vector2 half = Vector2(box.width, box.height) * 0.5f, middle = Vector2(box.x, box.y) + half;
    return {.across = state.across, .down = state.down, .middle = state.corner + state.across * middle.x + state.down * middle.y, .half = half, .clip = state.clip};
}

void Brush::Box(const Rect& box, const Surface& look, const Tint& tint) {
    if (box.width <= 0 || box.height <= 0) return;
    Rect face{box.x, box.y + look.sink, box.width, box.height - look.sink};
    auto shaded = [&](const Color& color) { return Color{color.r * tint.color.r, color.g * tint.color.g, color.b * tint.color.b, color.a * tint.color.a}; };
    auto shape = [&](const Rect& place) {
        Shape made = Begin(place);
        made.radius = std::min({look.radius, made.half.x, made.half.y});
        made.edgeWidth = look.edgeWidth, made.drop = look.drop, made.blur = look.blur, made.burn = look.burn;
        made.edge = Paint(shaded(look.edge)), made.shadow = Paint(shaded(look.shadow));
        return made;
    };
    std::uint32_t kind = look.burn > 0 ? ShapeKind::Burnt : ShapeKind::Box;
    bool hasLip = look.lip > 0;
    if (hasLip) {
        Shape lip = shape(face);
        lip.above = lip.below = Paint(shaded(look.lipColor));
        shapes.Add(kind, lip);
        face.height -= look.lip;
    }
    Shape front = shape(face);
    front.shine = look.shine;
    front.above = Paint(shaded(look.above)), front.below = Paint(shaded(look.below));
    if (hasLip) front.shadow = {};
    shapes.Add(kind, front);
}

void Brush::Icon(const IconLook& look, const Rect& box, const Ink& ink, bool isOutlined) {
    const Rect& texels = atlas.GetIcon(look.drawing);
    if (texels.width <= 0) return;
    float texel = box.width / Atlas::iconSize, margin = texel * Atlas::reach;
    float outline = isOutlined ? std::clamp(margin - 1.6f, 0.f, ink.outline) : 0;
    Shape shape = Begin({box.x - margin, box.y - margin, box.width + 2 * margin, box.height + 2 * margin});
    shape.texels = {texels.x, texels.y, texels.width, texels.height};
    shape.edgeWidth = shape.grow = outline;
    shape.texelSize = texel;
    shape.drop = outline * 0.8f, shape.shine = ink.fade;
    shape.above = Paint(look.above), shape.below = Paint(look.below);
    shape.edge = Paint(ink.line);
    if (outline > 0) shape.shadow = Paint(ink.line);
    shapes.Add(ShapeKind::Sprite, shape);
}

/// Outlines first, letters after them: otherwise each outline would cover the letter before it.
void Brush::Line(const TextLines& text, const TextLine& line, Vector2 from, const Ink& ink, const Tint& tint) {
    constexpr float capitals = 0.7f;  // their height
    float baseline = from.y + text.size * capitals / 2;
    Color above = tint.isSet ? tint.color : ink.above, below = tint.isSet ? tint.color : ink.below, rim = GetLine(ink);
    rim.a *= tint.color.a;
    for (bool isOutline : {true, false}) {
        float pen = from.x;
        for (std::size_t i = line.begin; i < line.end; ++i) {
            const Letter& letter = text.text->letters[i];
            float size = text.size * letter.size, x = std::exchange(pen, pen + letter.advance * text.size);
            if (letter.picture > 0 && !isOutline) {
                IconLook look = IconLook::Of(text.text->pictures[letter.picture - 1], ink);
                look.Colour(Tint(Color{1, 1, 1, tint.color.a}));
                float side = size * 1.15f;
                Ink outlined = ink;
                outlined.outline = std::max(ink.outline, 4.f);
                Icon(look, {x + size * 0.05f, from.y - side / 2, side, side}, outlined);
            }
            if (!letter.glyph) continue;
            Glyph& glyph = *letter.glyph;
            if (!glyph.isDrawn) atlas.DrawGlyph(glyph);
            if (glyph.isBlank || (isOutline && ink.outline <= 0)) continue;
            float texel = glyph.box.width * size / glyph.texels.width;
            Shape shape = Begin({x + glyph.box.x * size + letter.offset.x * text.size, baseline + glyph.box.y * size + letter.offset.y * text.size,
                                 glyph.box.width * size, glyph.box.height * size});
            shape.texels = {glyph.texels.x, glyph.texels.y, glyph.texels.width, glyph.texels.height};
            shape.grow = glyph.bold * size, shape.texelSize = texel;
            if (isOutline) {
                shape.grow += std::min(ink.outline, Atlas::reach * texel - 1.6f);  // the atlas knows no farther
                shape.drop = ink.drop;
                shape.above = shape.below = shape.shadow = Paint(rim);
            } else if (letter.color.a > 0) {
                shape.above = shape.below = Paint(letter.color, tint.color.a);
            } else {  // the gradient spans the capitals of the whole line, not the single letter
                shape.above = Paint(Mix(above, below, std::clamp(glyph.box.y / capitals + 1, 0.f, 1.f)));
                shape.below = Paint(Mix(above, below, std::clamp((glyph.box.y + glyph.box.height) / capitals + 1, 0.f, 1.f)));
            }
            shapes.Add(ShapeKind::Sprite, shape);
        }
    }
}

void Brush::Live(unsigned texture, const Rect& box) {
    Shape shape = Begin(box);
    shape.above = shape.below = Paint({1, 1, 1, 1});
    shapes.Add(ShapeKind::Live + texture, shape);
}

/*
 * Packs icons and glyphs as distance fields into square pages, each a layer of one array texture.
 * GetIcon and DrawGlyph hand coverage to Add, which reserves a place and writes to texels; Bind
 * later sends the new rows to the graphics card. Memory holds only the page being filled, so
 * Reserve must send it before starting the next. As any reservation may do that, adding needs a
 * current GL context.
 */
#include "engine/ui/draw/Atlas.h"
#include "engine/object/Statics.h"
#include "engine/system/Log.h"
#include "engine/ui/draw/Drawings.h"
#include "engine/ui/letters/Fonts.h"
#include "engine/view/draw/Shader.h"
#include <SDL2/SDL_image.h>
#include <epoxy/gl.h>
#include <ft2build.h>
#include <cmath>
#include <random>
#include FT_FREETYPE_H

// The noise has to come first: AddNoise writes from texel 0, 0 on, without asking Reserve where
// its place is.
Atlas::Atlas() : texels(std::size_t(side) * side) { AddNoise(); }
Atlas::~Atlas() { glDeleteTextures(1, &texture); }

/// Adds a tile of random texels: the shader uses it for the rims of burnt paper.
void Atlas::AddNoise() {
    Reserve(noiseSide + 1, noiseSide + 1);
    // The fixed seed gives the same noise at each start.
    std::mt19937 random(7);
    for (int y = 0; y < noiseSide; ++y)
        for (int x = 0; x < noiseSide; ++x) texels[y * side + x] = std::uint8_t(random());
    for (int i = 0; i < noiseSide; ++i) {
        // The extra column and row repeat the first ones, so that smoothing across the far edge
        // meets the tile's beginning.
        texels[i * side + noiseSide] = texels[i * side];
        texels[noiseSide * side + i] = texels[i];
    }
}

const Rect& Atlas::GetIcon(const std::string& name) {
    // The entry exists before the drawing is looked for. A failure thus leaves an empty Rect, and
    // its error is logged once per name.
    auto [place, isNew] = icons.try_emplace(name);
    if (!isNew) return place->second;
    auto& drawings = Statics<Drawings>();
    std::string drawing = drawings.Find(name);
    if (drawing.empty()) {
        Log::Error("there is no drawing \"{}\"{}", name, drawings.Suggest(name));
        return place->second;
    }
    const auto coverage = Drawings::Render(drawing, iconSize);
    if (coverage.empty()) {
        Log::Error("the drawing {} can't be read: {}", name, IMG_GetError());
        return place->second;
    }
    return place->second = Add(coverage.data(), iconSize, iconSize, iconSize);
}

void Atlas::DrawGlyph(Glyph& glyph) {
    glyph.isDrawn = true;
    FT_Load_Glyph(glyph.file, glyph.number, FT_LOAD_RENDER | FT_LOAD_NO_HINTING);  // a failure leaves an empty bitmap: a blank
    const FT_GlyphSlot slot = glyph.file->glyph;
    glyph.isBlank = slot->bitmap.width == 0;
    if (glyph.isBlank) return;
    // The slot's bitmap lasts only until the next FT_Load_Glyph on this face, so it is turned into
    // texels at once.
    glyph.texels = Add(slot->bitmap.buffer, int(slot->bitmap.width), int(slot->bitmap.rows), slot->bitmap.pitch);
    constexpr float unit = 1.f / Fonts::pixels;
    // FreeType measures bitmap_top upwards from the baseline, while y goes down here. The box
    // includes the rim that Add puts around the bitmap, and is given for a type size of 1.
    glyph.box = {float(slot->bitmap_left - reach) * unit, float(-slot->bitmap_top - reach) * unit, glyph.texels.width * unit, glyph.texels.height * unit};
}

Rect Atlas::Add(const std::uint8_t* coverage, int width, int height, int pitch) {
    const float far = 1e5f;
    const int w = width + 2 * reach, h = height + 2 * reach;
    outside.assign(std::size_t(w) * std::size_t(h), far);
    inside.assign(std::size_t(w) * std::size_t(h), 0);
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x) {
            auto i = std::size_t((y + reach) * w + x + reach);
            float toEdge = 0.5f - float(coverage[y * pitch + x]) / 255;  // a half-covered texel lies on the outline
            // Seeds are squared distances: full coverage gives 0 outside and far inside, no
            // coverage the reverse. Partly covered texels start with a fraction, which keeps the
            // outline finer than a texel.
            outside[i] = toEdge >= 0.5f ? far : toEdge > 0 ? toEdge * toEdge : 0;
            inside[i] = toEdge <= -0.5f ? far : toEdge < 0 ? toEdge * toEdge : 0;
        }
    for (float* field : {outside.data(), inside.data()}) {
        // Squared distances can be spread along columns and then along rows, since the squares of
        // both directions add up.
        for (int x = 0; x < w; ++x) SpreadDistance(field + x, h, w);
        for (int y = 0; y < h; ++y) SpreadDistance(field + y * w, w, 1);
    }
    // Reserve may send and clear the page, so nothing may be written before it.
    Rect place = Reserve(w, h);
    for (int i = 0; i < w * h; ++i) {
        float distance = std::sqrt(outside[i]) - std::sqrt(inside[i]);
        auto texel = std::size_t(int(place.y) % side + i / w) * side + std::size_t(int(place.x) + i % w);
        // The outline becomes 127; reach texels outside it becomes 0, and as far inside 255.
        texels[texel] = std::uint8_t(std::clamp(0.5f - distance / (2 * reach), 0.f, 1.f) * 255);
    }
    return place;
}

/// Replaces each cell by its squared distance to the nearest seed, along one row: the lower envelope of parabolas.
void Atlas::SpreadDistance(float* cells, int count, int step) {
    value.resize(std::size_t(count));
    border.resize(std::size_t(count) + 1);
    site.resize(std::size_t(count));
    // The copy is needed because cells are overwritten below while their old values are still
    // read.
    for (int i = 0; i < count; ++i) value[i] = cells[i * step];
    std::size_t last = 0;
    site[0] = 0;
    border[0] = -1e9f;
    border[1] = 1e9f;
    for (int i = 1; i < count; ++i) {
        float meet;
        for (;; --last) {
            int other = site[last];
            // Where two parabolas cross: seeds of 0 at cells 0 and 4 meet at 2; with 8 at cell 4
            // they meet at 3, nearer to the weaker seed.
            meet = (value[i] - value[other] + float(i * i - other * other)) / float(2 * (i - other));
            // A parabola that would begin before the last one does hides it, so that one is
            // dropped. The test for 0 keeps the unsigned index from wrapping.
            if (meet > border[last] || last == 0) break;
        }
        ++last;
        site[last] = i;
        border[last] = meet;
        border[last + 1] = 1e9f;
    }
    for (int i = 0, k = 0; i < count; ++i) {
        while (border[std::size_t(k) + 1] < float(i)) ++k;
        int from = site[k];
        cells[i * step] = float((i - from) * (i - from)) + value[from];
    }
}

Rect Atlas::Reserve(int width, int height) {
    // Places stand side by side in rows as high as their highest member.
    if (penX + width > side) {
        penX = 0;
        penY += std::exchange(rowHeight, 0);
    }
    if (penY + height > side) {
        Bind();
        ++page;
        std::ranges::fill(texels, 0);
        penX = penY = rowHeight = firstNew = 0;
    }
    rowHeight = std::max(rowHeight, height);
    // A place added to a row that was already sent moves firstNew back, so the whole row is sent
    // again.
    firstNew = std::min(firstNew, penY);
    // The page is folded into y: row 10 of page 2 is 2 * side + 10.
    return {float(std::exchange(penX, penX + width)), float(page * side + penY), float(width), float(height)};
}

void Atlas::Bind() {
    glActiveTexture(GL_TEXTURE0);
    bool isNewPage = page == layers;
    if (isNewPage) AddLayer();
    glBindTexture(GL_TEXTURE_2D_ARRAY, texture);
    // A new layer has undefined contents, so its empty rows are sent too.
    int end = penY + rowHeight, rows = (isNewPage ? side : end) - firstNew;
    if (rows <= 0) return;
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    glTexSubImage3D(GL_TEXTURE_2D_ARRAY, 0, 0, firstNew, page, side, rows, 1, GL_RED, GL_UNSIGNED_BYTE, &texels[std::size_t(firstNew) * side]);
    firstNew = end;
}

/// Replaces the texture by one with another layer. The graphics card copies the full pages.
void Atlas::AddLayer() {
    unsigned old = std::exchange(texture, 0), frame = 0;
    glGenTextures(1, &texture);
    glBindTexture(GL_TEXTURE_2D_ARRAY, texture);
    SmoothTexture(GL_TEXTURE_2D_ARRAY);
    // Giving a texture another size discards its contents, hence the new one and the copying. The
    // first time there are no layers to copy, and deleting texture 0 does nothing.
    glTexImage3D(GL_TEXTURE_2D_ARRAY, 0, GL_R8, side, side, layers + 1, 0, GL_RED, GL_UNSIGNED_BYTE, nullptr);
    glGenFramebuffers(1, &frame);
    glBindFramebuffer(GL_READ_FRAMEBUFFER, frame);
    for (int layer = 0; layer < layers; ++layer) {
        glFramebufferTextureLayer(GL_READ_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, old, 0, layer);
        glCopyTexSubImage3D(GL_TEXTURE_2D_ARRAY, 0, 0, 0, layer, 0, 0, side, side);
    }
    glDeleteFramebuffers(1, &frame);
    glDeleteTextures(1, &old);
    ++layers;
}

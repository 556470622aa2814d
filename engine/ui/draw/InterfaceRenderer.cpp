/*
 * Draws the interface in two steps: Gather walks through the elements of all layers and lets the
 * brush collect their shapes, then Draw uploads these in one buffer and issues one instanced call
 * for each run of the same kind. Gather has to come first, as Draw only uses what it left in the
 * shape list, the atlas and the holes of the brush. On the way down the brush state carries
 * position, clip, opacity and pose from parent to child, and each element puts it back when it is
 * done.
 */
#include "engine/ui/draw/InterfaceRenderer.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/layout/Layout.h"
#include "engine/ui/draw/InterfaceShader.h"
#include <epoxy/gl.h>

// All eight are the same source with different defines. Letters define SPRITE as well, so they are
// a variant of it. A current OpenGL context is needed here.
InterfaceRenderer::InterfaceRenderer()
    : plain("insides of boxes", InterfaceShader::vertex, InterfaceShader::fragment, "#define PLAIN\n"),
      box("boxes", InterfaceShader::vertex, InterfaceShader::fragment, "#define BOX\n"),
      burnt("paper", InterfaceShader::vertex, InterfaceShader::fragment, "#define BURNT\n"),
      sprite("icons and outlines", InterfaceShader::vertex, InterfaceShader::fragment, "#define SPRITE\n"),
      letter("letters", InterfaceShader::vertex, InterfaceShader::fragment, "#define SPRITE\n#define LETTER\n"),
      veil("veils", InterfaceShader::vertex, InterfaceShader::fragment, "#define VEIL\n"),
      rays("rays", InterfaceShader::vertex, InterfaceShader::fragment, "#define RAYS\n"),
      live("live pictures", InterfaceShader::vertex, InterfaceShader::fragment, "#define LIVE\n") {
    glGenVertexArrays(1, &array);
    glGenBuffers(1, &buffer);
    glBindVertexArray(array);
    glBindBuffer(GL_ARRAY_BUFFER, buffer);
    constexpr GLuint vectors = 6, colors = 4;  // a DrawnShape is six times four floats and then four colours
    // 112 bytes. A new field or padding in DrawnShape would shift the attributes below, so it has
    // to stop the build.
    static_assert(sizeof(DrawnShape) == vectors * 16 + colors * 4);
    for (GLuint i = 0; i < vectors + colors; ++i) {
        bool isColor = i >= vectors;
        std::size_t offset = isColor ? vectors * 16 + (i - vectors) * 4 : i * 16;
        // Colour bytes are normalised, so 255 arrives as 1. Attribute 7, for example, is the
        // second colour, at byte 100.
        glVertexAttribPointer(i, 4, isColor ? GL_UNSIGNED_BYTE : GL_FLOAT, isColor, sizeof(DrawnShape), reinterpret_cast<void*>(offset));
        // Advances once per instance instead of once per vertex: all four corners see the same
        // shape.
        glVertexAttribDivisor(i, 1);
        glEnableVertexAttribArray(i);
    }
}
InterfaceRenderer::~InterfaceRenderer() {
    glDeleteBuffers(1, &buffer);
    glDeleteVertexArrays(1, &array);
}

void InterfaceRenderer::Gather(Vector2Int pixels) {
    size = pixels;
    Layout& layout = Layout::Get();
    layout.Settle();
    paintings.DropUnused();
    shapes.Begin(size);
    brush.state = {.clip = {0, 0, size}};
    marks.Draw(brush, size);
    for (auto& layer : layout.GetLayers()) {
        if (!layer.top || !layer.top->IsOnScreen()) continue;
        // Each layer starts from a fresh state, so nothing of the marks or of the layer before
        // gets into it. Paint begins at the top itself, so the opacity from above it has to be put
        // in here.
        brush.state = {.clip = {0, 0, size}, .alpha = layer.top->GetAlphaAbove()};
        Paint(*layer.top);
    }
    shapes.Sort();
}

void InterfaceRenderer::Draw() {
    if (shapes.GetShapes().empty()) return;
    Send();
    // Uniforms belong to a single shader, so each one needs the screen size. The live one comes
    // last and is still in use when its texture unit is set below.
    for (Shader* shader : {&plain, &box, &burnt, &sprite, &letter, &veil, &rays, &live}) {
        shader->Use();
        shader->Set("screen", size);
    }
    live.SetTexture("live", 1);
    for (auto& run : shapes.GetRuns()) {
        // The order must match ShapeKind. Larger kinds are live pictures, too: kind 19 is cut to
        // 7, the live shader, and 19 - 7 gives texture 12.
        const Shader* shaders[] = {&plain, &box, &burnt, &sprite, &letter, &veil, &rays, &live};
        shaders[std::min<std::uint32_t>(run.kind, ShapeKind::Live)]->Use();
        if (run.kind >= ShapeKind::Live) {
            glActiveTexture(GL_TEXTURE1);
            glBindTexture(GL_TEXTURE_2D, run.kind - ShapeKind::Live);
            glActiveTexture(GL_TEXTURE0);
        }
        if (run.kind == ShapeKind::Veil) SendHoles();
        // Four vertices make the rectangle of each instance. The base instance lets a run begin
        // anywhere in the common buffer without setting the attributes anew.
        glDrawArraysInstancedBaseInstance(GL_TRIANGLE_STRIP, 0, 4, GLsizei(run.end - run.begin), GLuint(run.begin));
    }
    glBindVertexArray(0);
}

/// Whether an element lies far outside of the visible part, such as most rows of a list: then it is skipped with all below it.
static bool IsFarOff(const Brush::State& state, Vector2 size) {
    constexpr float margin = 200;  // units that dots, rings and shadows may reach beyond their element
    Vector2 low(1e9f), high(-1e9f);
    // All four corners are needed, since a turned element may reach furthest with any of them.
    for (Vector2 corner : {Vector2(-margin), Vector2(size.x + margin, -margin), Vector2(-margin, size.y + margin), size + margin}) {
        Vector2 pixel = state.corner + state.across * corner.x + state.down * corner.y;
        low = glm::min(low, pixel);
        high = glm::max(high, pixel);
    }
    return high.x < state.clip.x || high.y < state.clip.y || low.x > state.clip.z || low.y > state.clip.w;
}

/// Applies the pose that a Skeleton gives an element: moves, turns and scales it around its pivot, with all below it.
static void Bend(Brush::State& state, const Matrix& place, const SkeletonPose& pose) {
    glm::mat2 pixels(place);
    // An element that is scaled to nothing has no inverse, and nothing of it would show anyway.
    if (std::abs(glm::determinant(pixels)) < 1e-9f) return;
    float turn = glm::radians(pose.turn), sine = std::sin(turn), cosine = std::cos(turn);
    glm::mat2 posed(Vector2(cosine, sine) * pose.scale.x, Vector2(-sine, cosine) * pose.scale.y);
    // The pose is given in the element's own axes; this turns it into a matrix that works on
    // pixels.
    glm::mat2 bend = pixels * posed * glm::inverse(pixels);
    Vector2 middle(place[3]);
    // The shift keeps the pivot in place: with a pivot at pixel 100 and a scale of 2 it is 100 -
    // 200 = -100, and 2 * 100 - 100 is 100 again. It needs the bend of the parents alone, so it
    // must come before the next line.
    state.moved += state.bend * (middle + pixels * pose.move - bend * middle);
    state.bend = state.bend * bend;
}

/// The pixels that a clipping element shows: rings and dots may reach beyond the sides of a list, and a little beyond its ends.
Rect InterfaceRenderer::GetRoomToDraw(const Element& element) {
    constexpr float beside = 48, ahead = 12;
    Rect rect = element.GetRect();
    if (!element.isEndlessDown && !element.isEndlessAcross) return rect;
    Vector2 beyond = Vector2(element.isEndlessAcross ? ahead : beside, element.isEndlessDown ? ahead : beside) * element.GetPixelsPerUnit();
    return {rect.x - beyond.x, rect.y - beyond.y, rect.width + 2 * beyond.x, rect.height + 2 * beyond.y};
}

void InterfaceRenderer::Paint(Element& element) {
    // Restored on every way out, so that siblings start from the same state.
    const Brush::State before = brush.state;
    Brush::State& state = brush.state;
    state.alpha *= element.alpha * element.pose.alpha;
    // Below about half a step of an 8 bit colour nothing can be seen, so all children are skipped,
    // too.
    if (state.alpha < 0.002f) {
        state = before;
        return;
    }
    Vector2 size(element.box.width, element.box.height), pivot = element.pivot * size;
    const Matrix& place = element.GetObject().GetPlace();
    // The places of the objects don't contain poses. They gather in the state instead, and so
    // reach the children.
    if (element.pose != SkeletonPose()) Bend(state, place, element.pose);
    state.across = state.bend * Vector2(place[0]);
    state.down = state.bend * -Vector2(place[1]);
    // The object's place is its pivot; the upper left corner lies back from it. With a size of 200
    // x 100 and a pivot of 0.5 that is 100 units to the left and 50 up.
    state.corner = state.bend * Vector2(place[3]) + state.moved - state.across * pivot.x - state.down * pivot.y;
    if (IsFarOff(state, size)) {
        state = before;
        return;
    }

    float lip = 0;
    if (element.on) {
        const Surface& look = *element.on.look;
        // Comes before the corner is moved, because Box applies the sink itself.
        brush.Box({0, 0, size.x, size.y}, look);
        // The height that is lost to the content: with a height of 100, a sink of 4 and a lip of 6
        // it reaches from 4 to 94, which is 90.
        lip = look.lip + look.sink;
        // Also set without a lip, so that letters on a flat box within a button don't take the
        // button's lip colour.
        state.lip = lip > 0 ? look.lipColor : Color{0, 0, 0, 0};
        state.corner += state.down * look.sink;
        state.moved += state.down * look.sink;  // what lies on a pressed button sinks with it
    }
    const Padding& pad = element.pad;
    if (element.graphic && element.graphic->IsActiveAndEnabled())
        element.graphic->Draw(brush, {pad.left, pad.top, size.x - pad.left - pad.right, size.y - pad.top - pad.bottom - lip});
    // Only now, after the element's own box and graphic: the narrower clip applies to its children
    // alone.
    if (element.clips) {
        Rect rect = GetRoomToDraw(element);
        state.clip = {std::max(state.clip.x, rect.x), std::max(state.clip.y, rect.y), std::min(state.clip.z, rect.x + rect.width),
                      std::min(state.clip.w, rect.y + rect.height)};
    }
    for (auto& child : element.GetObject().GetChildren())
        if (Element* one = child->IsActive() ? Element::Of(*child) : nullptr; one && one->IsShownByParent()) Paint(*one);
    state = before;
}

void InterfaceRenderer::Send() {
    // Uploads the letters and icons that were added to the atlas during Gather, before any shape
    // samples them.
    atlas.Bind();
    glDisable(GL_DEPTH_TEST);
    glDisable(GL_CULL_FACE);
    glEnable(GL_BLEND);
    // Expects colours that are already multiplied by their opacity.
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    glBindVertexArray(array);
    glBindBuffer(GL_ARRAY_BUFFER, buffer);
    glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(shapes.GetShapes().size() * sizeof(DrawnShape)), shapes.GetShapes().data(), GL_STREAM_DRAW);
}

void InterfaceRenderer::SendHoles() {
    std::array<Vector4, Brush::mostHoles> all;
    // The shader takes a fixed number of holes. The unused ones get a negative half size, so no
    // pixel lies within them. AddHole accepts no more than mostHoles, so the copy always fits.
    all.fill({0, 0, -1e6f, -1e6f});  // none
    std::ranges::copy(brush.GetHoles(), all.begin());
    veil.Set("holes", all);
}

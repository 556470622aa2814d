#include "engine/ui/draw/ShapeList.h"
#include <algorithm>

static std::uint8_t ToByte(float share) { return std::uint8_t(std::clamp(share, 0.f, 1.f) * 255 + 0.5f); }
ShapeColor::ShapeColor(const Color& color, float alpha) : r(ToByte(color.r)), g(ToByte(color.g)), b(ToByte(color.b)), a(ToByte(color.a * alpha)) {}

Vector4 DrawnShape::GetBounds() const {
    Vector2 from = middle, size = half;
    if (texelSize > 0) {
        constexpr float reach = 8;  // the margin in the atlas around a letter
        float rim = grow - reach * texelSize;
        size += Vector2(rim, rim + (shadow.a ? std::abs(drop) : 0));
    } else {
        size = Vector2(texels.z - texels.x, texels.w - texels.y) * 0.5f;
        from += across * (texels.x + size.x) + down * (texels.y + size.y);
    }
    Vector2 far = glm::abs(across) * size.x + glm::abs(down) * size.y;
    return {from - far, from + far};
}

void ShapeList::Begin(Vector2 size) {
    screen = size;
    bars.clear();
    change = {size, 0, 0};
    shapes.clear();
    items.clear();
    open.clear();
}

static Vector4 Join(const Vector4& a, const Vector4& b) {
    return {glm::min(Vector2(a), Vector2(b)), glm::max(Vector2(a.z, a.w), Vector2(b.z, b.w))};
}
static bool Overlap(const Vector4& a, const Vector4& b) { return a.x < b.z && b.x < a.z && a.y < b.w && b.y < a.w; }

bool ShapeList::Touches(const OpenRun& run, const Vector4& bounds) const {
    if (!Overlap(run.bounds, bounds)) return false;
    for (std::uint32_t i = run.latest; i != none; i = items[i].next)
        if (Overlap(items[i].bounds, bounds)) return true;
    return false;
}

void ShapeList::Add(std::uint32_t kind, const DrawnShape& shape, bool moves) {
    Vector4 bounds = shape.GetBounds();
    bounds = {std::max(bounds.x, shape.clip.x), std::max(bounds.y, shape.clip.y), std::min(bounds.z, shape.clip.z), std::min(bounds.w, shape.clip.w)};
    if (bounds.x >= bounds.z || bounds.y >= bounds.w) return;  // clipped completely
    bool isOpaque = kind == ShapeKind::Plain && shape.above.a == 255 && shape.below.a == 255 && shape.across.y == 0;
    if (isOpaque && bounds.x <= 0.5f && bounds.y <= 0.5f && bounds.z >= screen.x - 0.5f && bounds.w >= screen.y - 0.5f) {
        Begin(screen);
        bars.emplace_back(0, screen.y);
    }
    if (moves) change = Join(change, bounds);
    std::size_t run = open.size();
    while (run > 0 && open[run - 1].kind != kind && !Touches(open[run - 1], bounds)) --run;
    if (run == 0 || open[run - 1].kind != kind) {
        open.push_back({bounds, kind});
        run = open.size();
    }
    OpenRun& home = open[--run];
    home.bounds = Join(home.bounds, bounds);
    items.push_back({bounds, std::uint32_t(run), std::exchange(home.latest, std::uint32_t(items.size()))});
    ++home.count;
    shapes.push_back(shape);
}

void ShapeList::Hide(const DrawnShape& box) {
    bool isOpaque = box.above.a == 255 && box.below.a == 255 && (box.edgeWidth <= 0 || box.edge.a == 255);
    if (!isOpaque || box.radius > 0 || box.burn > 0 || box.across.y != 0) return;
    Vector2 reach(std::abs(box.across.x) * box.half.x, std::abs(box.down.y) * box.half.y), low = box.middle - reach, high = box.middle + reach;
    bool isAcross = std::max(low.x, box.clip.x) <= 0.5f && std::min(high.x, box.clip.z) >= screen.x - 0.5f;
    if (!isAcross) return;
    Vector2 bar(std::max(low.y, box.clip.y), std::min(high.y, box.clip.w));
    bars.insert(std::ranges::upper_bound(bars, bar.x, {}, &Vector2::x), bar);
}

float ShapeList::GetHidden() const {
    float hidden = 0;
    for (Vector2 bar : bars)
        if (bar.x <= hidden + 0.5f) hidden = std::max(hidden, bar.y);
    return hidden;
}

void ShapeList::Sort() {
    runs.clear();
    std::uint32_t begin = 0;
    for (auto& one : open) {
        runs.push_back({one.kind, begin, begin});
        begin += one.count;
    }
    sorted.resize(shapes.size());
    for (std::size_t i = 0; i < shapes.size(); ++i) sorted[runs[items[i].run].end++] = shapes[i];
}

Vector4 ShapeList::FindChange(bool isWorldNew) {
    if (isWorldNew) change = Join(change, {0, GetHidden(), screen});
    bool isAlike = screen == last.screen && runs == last.runs;
    if (!isAlike) change = {0, 0, screen};
    for (std::size_t i = 0; isAlike && i < sorted.size(); ++i)
        if (sorted[i] != last.shapes[i]) change = Join(change, Join(sorted[i].GetBounds(), last.shapes[i].GetBounds()));
    last.screen = screen;
    last.shapes = sorted;
    last.runs = runs;
    return change;
}

#include "engine/ui/layout/Layout.h"
#include "engine/object/Contains.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Graphic.h"
#include "engine/object/World.h"
#include "engine/ui/look/Surface.h"
#include "engine/view/Screen.h"

static constexpr float narrowest = 1440;  // units: no screen shows fewer from left to right

/// The active children of an element: first those that the arrangement places, then those that float over them (`afloat`).
struct Layout::Children {
    Layout& layout;
    std::size_t begin, flowEnd, end;

    Children(Layout& layout, const Element& parent) : layout(layout), begin(layout.stack.size()) {
        auto add = [&](bool afloat) {
            for (auto& child : parent.GetObject().GetChildren())
                if (Element* element = child->IsActive() ? Element::Of(*child) : nullptr; element && element->afloat == afloat)
                    layout.stack.push_back(element);
            return layout.stack.size();
        };
        flowEnd = add(false);
        end = add(true);
    }
    Children(const Children&) = delete;
    ~Children() { layout.stack.resize(begin); }
    Element& operator[](std::size_t i) const { return *layout.stack[i]; }

    std::span<Element*> GetFlow() const { return {layout.stack.data() + begin, flowEnd - begin}; }

    /// Calls `act` for each line of children: a row has one line, a column one for each child, a grid as many as it needs.
    template <class Act>
    void EachLine(const Element& parent, Act act) const { EachLine(parent, begin, flowEnd, act); }
    template <class Act>
    static void EachLine(const Element& parent, std::size_t begin, std::size_t end, Act act) {
        std::size_t count = parent.columns > 0 ? std::size_t(parent.columns) : parent.arrangement == Arrangement::Row ? end - begin : 1;
        for (std::size_t i = begin; i < end; i += count) act(i, std::min(i + count, end));
    }
};

Layout::Layout() {
    FitScreen();
    Statics<Screen>().onResize.Register(this, &Layout::FitScreen);
}
Layout& Layout::Get() { return Statics<Layout>(); }

/// Chooses the scale so that 1440 x 2960 units always fit into the window; a wider or higher window shows more units.
void Layout::FitScreen() {
    Vector2 pixels = Screen::GetSize();
    pixelsPerUnit = std::min(pixels.x / narrowest, pixels.y / 2960);
    screenSize = pixels / pixelsPerUnit;
    origin = Matrix(pixelsPerUnit);
    origin[3] = {0, 0, 0, 1};
    for (auto& layer : layers)
        if (layer.top && !layer.top->GetParent()) {
            layer.top->GetObject().ExpectMove();
            layer.top->Resize();
        }
}

void Layout::AddOld(Element& root) {
    Ref<Element> one(&root);
    AddOnce(oldRoots, one);
}

void Layout::Run() {
    isRunning = true;
    for (auto& one : oldRoots)
        if (Element* top = one.Get(); top && top->GetObject().IsActive() && top->GetParent()) WishAlone(*top);
    for (std::size_t i = 0; i < oldRoots.size(); ++i) {
        Element* top = oldRoots[i].Get();
        if (!top || !top->GetObject().IsActive()) continue;
        Element* parent = top->GetParent();
        if (!parent) LayOut(*top);
        else if (top->isOld && !parent->isOld) LayOutAlone(*parent, *top);
    }
    oldRoots.clear();
    isRunning = false;
}

/// Measures an element that is laid out without its parent. This comes before all layouts: if the parent is laid out, too, it
/// needs the child's new wishes.
void Layout::WishAlone(Element& child) {
    WishWidth(child);
    for (Element* above = child.GetParent(); child.hasTakers && above && !std::exchange(above->hasTakers, true);) above = above->GetParent();
}

/// Lays out one child; its parent and the other children stay as they are.
void Layout::LayOutAlone(Element& parent, Element& child) {
    if (!child.afloat) {  // it has a fixed size, so it keeps its room
        GiveWidth(child, child.givenWidth);
        return Place(child, child.box);
    }
    GiveRoom(parent, child, parent.givenWidth - parent.pad.left - parent.pad.right);
    PlaceAfloat(parent, child);
}

static float WidthWithin(float room, float part, bool fills, float fixed, float wish, float widest) {
    float width = part > 0 ? room * part : fills && fixed == 0 ? room : wish;
    return widest > 0 ? std::min(width, widest) : width;
}

/// The greatest width of an element: twice what it says if something in it may stand in halves, and two screens have room.
float Layout::GetWidest(const Element& element, float room) {
    return element.hasHalves && room >= 2 * narrowest ? 2 * element.widest : element.widest;
}

void Layout::LayOut(Element& root) {
    WishWidth(root);
    bool isInWorld = root.canvas && root.canvas->space == CanvasSpace::World;
    Vector2 room = isInWorld ? Vector2(0) : screenSize;
    float width = isInWorld ? root.wish.x : WidthWithin(room.x, root.part, root.Fills(), root.size.x, root.wish.x, GetWidest(root, room.x));
    GiveWidth(root, width);
    float height = !isInWorld && root.Fills() && root.size.y == 0 ? room.y : root.wish.y;
    Place(root, {(room.x - width) * root.at.x, (room.y - height) * root.at.y, width, height});
}

// ---- wished widths, from the leaves up

void Layout::WishWidth(Element& element) {
    if (!element.isOld) return;
    Children children(*this, element);
    element.hasTakers = element.isTaker = element.TakesPointers();
    element.hasHalves = element.halves;
    for (std::size_t i = children.begin; i < children.end; ++i) {
        WishWidth(children[i]);
        element.hasTakers |= children[i].hasTakers;
        element.hasHalves |= children[i].hasHalves;
    }
    float content = element.graphic && element.graphic->IsEnabled() ? element.graphic->MeasureWidth() : 0;
    children.EachLine(element, [&](std::size_t begin, std::size_t end) {
        float line = element.gap * float(end - begin - 1);
        for (std::size_t i = begin; i < end; ++i) line += children[i].wish.x;
        content = std::max(content, line);
    });
    element.wish.x = element.size.x > 0 ? element.size.x : std::ceil(content) + element.pad.left + element.pad.right;
    if (element.widest > 0) element.wish.x = std::min(element.wish.x, element.widest);
}

// ---- real widths down, and heights up again

/// Gives the children of a row their widths: fixed ones stay, those with `grow` share the free room, and when room is short all
/// that aren't fixed get narrower.
void Layout::ShareRow(const Element& row, const Children& children, std::size_t begin, std::size_t end, float room) {
    float free = room + row.gap, growing = 0, grown = 0, yielding = 0;  // grown, yielding: wishes of those that grow or get narrower
    for (std::size_t i = begin; i < end; ++i) {
        const Element& child = children[i];
        free -= child.wish.x + row.gap;
        growing += child.grow;
        if (child.grow > 0) grown += child.wish.x;
        if (child.size.x == 0) yielding += child.wish.x;
    }
    bool isEven = growing > 0;
    float cell = row.columns > 0 ? (room + row.gap) / float(row.columns) - row.gap : 0;  // the same in a last line that isn't full
    for (std::size_t i = begin; i < end; ++i)
        if (children[i].grow > 0 && children[i].wish.x > (free + grown) * children[i].grow / growing) isEven = false;
    for (std::size_t i = begin; i < end; ++i) {
        Element& child = children[i];
        float width = child.wish.x;
        if (cell > 0 && child.grow > 0) width = cell;
        else if (isEven && child.grow > 0) width = (free + grown) * child.grow / growing;
        else if (free > 0 && child.grow > 0) width += free * child.grow / growing;
        else if (free < 0 && child.size.x == 0 && yielding > 0) width = std::max(0.f, width + free * width / yielding);
        GiveWidth(child, child.widest > 0 ? std::min(width, child.widest) : width);
    }
}

void Layout::GiveRoom(const Element& parent, Element& child, float room) {
    float given = WidthWithin(room, child.part, child.Fills(), child.size.x, child.wish.x, GetWidest(child, room));
    if (parent.isEndlessAcross) given = std::max(child.wish.x, room);
    GiveWidth(child, child.size.x > 0 || parent.isEndlessAcross ? given : std::min(given, room));
}

void Layout::GiveWidth(Element& element, float width) {
    if (!element.isOld && element.givenWidth == width) return;
    element.givenWidth = width;
    Children children(*this, element);
    float room = width - element.pad.left - element.pad.right, content = 0;
    if (element.graphic && element.graphic->IsEnabled()) content = element.graphic->FitHeight(room);
    bool sharesRows = element.arrangement == Arrangement::Row || element.columns > 0;
    element.isInHalves = FitsHalves(element, children, room);
    float half = element.isInHalves ? (room - element.gap) / 2 : room;
    for (std::size_t i = sharesRows ? children.flowEnd : children.begin; i < children.end; ++i)
        GiveRoom(element, children[i], i < children.flowEnd && !children[i].across ? half : room);
    bool isStacked = element.arrangement == Arrangement::Column || element.columns > 0;
    float stacked = -element.gap;
    children.EachLine(element, [&](std::size_t begin, std::size_t end) {
        if (sharesRows) ShareRow(element, children, begin, end, room);
        float line = 0;
        for (std::size_t i = begin; i < end; ++i) line = std::max(line, children[i].wish.y);
        stacked += line + element.gap;
        content = std::max(content, isStacked ? stacked : line);
    });
    if (element.isInHalves) content = ChooseHalves(element, children);
    float lip = element.on ? element.on.look->lip + element.on.look->sink : 0;
    element.wish.y = element.size.y > 0 ? element.size.y : content + element.pad.top + element.pad.bottom + lip;
    element.yields = element.size.y > 0 ? 0 : GetYields(element, children);
}

/// Whether there are at least two children to put side by side, and room for it: more than a page has in a tall window.
bool Layout::FitsHalves(const Element& column, const Children& children, float room) {
    return column.halves && room >= 1.5f * narrowest && std::ranges::count(children.GetFlow(), false, &Element::across) > 1;
}

/// Puts each child into the half that is less high so far, and none below a child that grows. Halves that differ by less than a gap count
/// as equally high, so that rows of almost the same height are read from left to right. Returns the height of the column.
float Layout::ChooseHalves(const Element& column, const Children& children) {
    float above = 0, height[2]{}, taken[2]{};
    for (Element* child : children.GetFlow()) {
        bool isRight = taken[1] + column.gap < taken[0];
        child->half = child->across ? Element::Half::Both : isRight ? Element::Half::Right : Element::Half::Left;
        (child->across ? above : height[isRight]) += child->wish.y + column.gap;
        if (!child->across) taken[isRight] = child->grow > 0 ? INFINITY : height[isRight];
    }
    return above + std::max(height[0], height[1]) - column.gap;
}

/// By how much an element can be lower than it wishes: only lists that scroll can, down to a few rows.
float Layout::GetYields(const Element& element, const Children& children) {
    constexpr float leastView = 300;
    if (element.isEndlessDown) return std::max(0.f, element.wish.y - leastView);
    float sum = 0, highest = 0, least = 0;
    for (std::size_t i = children.begin; i < children.flowEnd; ++i) {
        sum += children[i].yields;
        highest = std::max(highest, children[i].wish.y);
        least = std::max(least, children[i].wish.y - children[i].yields);
    }
    return element.columns > 0 || element.isInHalves ? 0 : element.arrangement == Arrangement::Column ? sum : highest - least;
}

float Layout::HeightWithin(float room, const Element& child) {
    if (child.Fills() && child.size.y == 0) return room;
    return std::clamp(room, child.wish.y - child.yields, child.wish.y);
}

// ---- places

void Layout::Place(Element& element, Rect box) {
    bool isResized = box.width != element.box.width || box.height != element.box.height;
    if (element.hasTakers) element.Jump(box);
    element.box = box;
    element.PutInPlace();
    if (!std::exchange(element.isOld, false) && !isResized) return;

    Children children(*this, element);
    float lip = element.on ? element.on.look->lip + element.on.look->sink : 0;
    const Padding& pad = element.pad;
    Rect room{pad.left, pad.top, box.width - pad.left - pad.right, box.height - pad.top - pad.bottom - lip};
    if (element.isInHalves) PlaceHalves(element, children, room);
    else if (element.columns > 0 || element.arrangement == Arrangement::Column) PlaceColumn(element, children, children.begin, children.flowEnd, room);
    else if (element.arrangement == Arrangement::Row) PlaceRow(element, children, children.begin, children.flowEnd, room, element.pack);
    else
        for (std::size_t i = children.begin; i < children.flowEnd; ++i) {
            Element& child = children[i];
            float width = child.givenWidth, height = element.isEndlessDown ? child.wish.y : HeightWithin(room.height, child);
            Vector2 at(element.isEndlessAcross ? 0 : child.at.x, element.isEndlessDown ? 0 : child.at.y);
            Place(child, {room.x + (room.width - width) * at.x, room.y + (room.height - height) * at.y, width, height});
        }
    for (std::size_t i = children.flowEnd; i < children.end; ++i) PlaceAfloat(element, children[i]);
}

void Layout::PlaceAfloat(const Element& parent, Element& child) {
    float lip = parent.on ? parent.on.look->lip + parent.on.look->sink : 0, within = parent.box.height - lip;
    float width = child.givenWidth, height = HeightWithin(within - parent.pad.top - parent.pad.bottom, child);
    Place(child, {(parent.box.width - width) * child.at.x, (within - height) * child.at.y, width, height});
}

void Layout::PlaceRow(const Element& row, const Children& children, std::size_t begin, std::size_t end, Rect room, float pack) {
    float free = room.width + row.gap;
    for (std::size_t i = begin; i < end; ++i) free -= children[i].givenWidth + row.gap;
    float pen = room.x + std::max(0.f, free) * pack;
    for (std::size_t i = begin; i < end; ++i) {
        Element& child = children[i];
        float height = HeightWithin(room.height, child);
        Place(child, {pen, room.y + (room.height - height) * child.at.y, child.givenWidth, height});
        pen += child.givenWidth + row.gap;
    }
}

/// Places three columns: what lies across, and the halves below it.
void Layout::PlaceHalves(const Element& column, const Children& children, Rect room) {
    auto all = children.GetFlow();
    std::ranges::stable_sort(all, {}, &Element::half);
    std::size_t left = children.begin + std::size_t(std::ranges::count(all, Element::Half::Both, &Element::half));
    std::size_t right = left + std::size_t(std::ranges::count(all, Element::Half::Left, &Element::half));
    float above = 0;
    for (std::size_t i = children.begin; i < left; ++i) above += children[i].wish.y + column.gap;
    PlaceColumn(column, children, children.begin, left, {room.x, room.y, room.width, above - column.gap});
    room = {room.x, room.y + above, (room.width - column.gap) / 2, room.height - above};
    PlaceColumn(column, children, left, right, room);
    room.x += room.width + column.gap;
    PlaceColumn(column, children, right, children.flowEnd, room);
}

/// Places lines below each other: the children of a column, or the rows of a grid.
void Layout::PlaceColumn(const Element& column, const Children& children, std::size_t first, std::size_t last, Rect room) {
    float free = room.height + column.gap, growing = 0, widest = 0, yielding = 0;
    auto widthOf = [&](std::size_t begin, std::size_t end) {
        float width = -column.gap;
        for (std::size_t i = begin; i < end; ++i) width += children[i].givenWidth + column.gap;
        return width;
    };
    auto heightOf = [&](std::size_t begin, std::size_t end) {
        float height = 0;
        for (std::size_t i = begin; i < end; ++i) height = std::max(height, children[i].wish.y);
        return height;
    };
    children.EachLine(column, first, last, [&](std::size_t begin, std::size_t end) {
        free -= heightOf(begin, end) + column.gap;
        if (column.columns == 0) {
            growing += children[begin].grow;
            yielding += children[begin].yields;
        }
        widest = std::max(widest, widthOf(begin, end));
    });
    float yielded = std::clamp(-free, 0.f, yielding);
    free += yielded;
    float pen = room.y + (growing > 0 ? 0 : std::max(0.f, free) * column.pack);
    children.EachLine(column, first, last, [&](std::size_t begin, std::size_t end) {
        float height = heightOf(begin, end);
        if (column.columns > 0) {
            float width = widthOf(begin, end);
            PlaceRow(column, children, begin, end, {room.x + (room.width - widest) / 2 + (widest - width) * column.pack, pen, width, height}, 0);
        } else {
            Element& child = children[begin];
            if (yielded > 0) height -= yielded * child.yields / yielding;
            if (growing > 0) height = std::max(0.f, height + free * child.grow / growing);
            Place(child, {room.x + (room.width - child.givenWidth) * child.at.x, pen, child.givenWidth, height});
        }
        pen += height + column.gap;
    });
}

// ---- layers

void Layout::AddLayer(Element& top) {
    layers.push_back({&top, 0});
    areLayersSorted = false;
}
void Layout::RemoveLayer(Element& top) { std::erase_if(layers, [&](auto& layer) { return layer.top == Ref<Element>(&top); }); }

/// Whether `a` comes before `b` in the tree of all scenes, parents before children.
static bool ComesBefore(const SceneObject& a, const SceneObject& b) {
    std::vector<const SceneObject*> pathA, pathB;
    for (const SceneObject* one = &a; one; one = one->GetParent()) pathA.push_back(one);
    for (const SceneObject* one = &b; one; one = one->GetParent()) pathB.push_back(one);
    while (!pathA.empty() && !pathB.empty() && pathA.back() == pathB.back()) {
        pathA.pop_back();
        pathB.pop_back();
    }
    if (pathA.empty() || pathB.empty()) return pathA.empty() && !pathB.empty();
    Scene* sceneA = pathA.back()->GetScene();
    Scene* sceneB = pathB.back()->GetScene();
    if (sceneA == sceneB) return pathA.back()->GetSiblingIndex() < pathB.back()->GetSiblingIndex();
    auto scenes = TheWorld().GetScenes();
    auto placeOf = [&](Scene* scene) { return std::ranges::find(scenes, scene, [](auto& one) { return one.get(); }); };
    return placeOf(sceneA) < placeOf(sceneB);
}

const std::vector<Layout::Layer>& Layout::GetLayers() {
    if (std::exchange(areLayersSorted, true)) return layers;
    std::erase_if(layers, [](auto& layer) { return !layer.top; });
    for (auto& [top, order] : layers) order = top->canvas ? top->canvas->GetSortOrder() : 0;
    std::ranges::stable_sort(layers, [](auto& a, auto& b) {
        return a.order != b.order ? a.order < b.order : ComesBefore(a.top->GetObject(), b.top->GetObject());
    });
    return layers;
}

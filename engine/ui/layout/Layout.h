// Gives every element of the interface its size and place, in three passes: the widths that elements wish for, from the leaves
// up; the real widths down and the heights up again; then the places. Only what has changed is laid out again. It also keeps the
// layers, which are drawn one above the other: root elements, and canvases that were lifted out of theirs.
#pragma once
#include "engine/object/Math.h"
#include "engine/object/Ref.h"
#include <span>
#include <vector>

class Element;
class Canvas;

class Layout : public Object {
public:
    Layout();
    static Layout& Get();

    /// Lays out what has changed. To be called before a size or a place is read.
    void Settle() { if (!oldRoots.empty() && !isRunning) Run(); }
    void AddOld(Element& root);

    float GetPixelsPerUnit() const { return pixelsPerUnit; }
    Vector2 GetScreenSize() const { return screenSize; }  // units
    const Matrix& GetOrigin() const { return origin; }

    struct Layer {
        Ref<Element> top;
        int order = 0;
    };
    void AddLayer(Element&);
    void RemoveLayer(Element&);
    void SortLayersAnew() { areLayersSorted = false; }
    const std::vector<Layer>& GetLayers();  // the lowest first; the `top` of a layer may be gone already

private:
    struct Children;  // the active children of an element, kept on `stack`

    void FitScreen();
    void Run();
    void LayOut(Element& root);
    void WishAlone(Element&);
    void LayOutAlone(Element& parent, Element& child);
    void WishWidth(Element&);
    void GiveWidth(Element&, float width);
    void GiveRoom(const Element& parent, Element& child, float room);
    void ShareRow(const Element& row, const Children&, std::size_t begin, std::size_t end, float room);
    void Place(Element&, Rect box);
    void PlaceRow(const Element&, const Children&, std::size_t begin, std::size_t end, Rect room, float pack);
    void PlaceAfloat(const Element& parent, Element& child);
    void PlaceHalves(const Element&, const Children&, Rect room);
    void PlaceColumn(const Element&, const Children&, std::size_t begin, std::size_t end, Rect room);
    static float GetWidest(const Element&, float room);
    static bool FitsHalves(const Element& column, const Children&, float room);
    static float ChooseHalves(const Element& column, const Children&);
    static float GetYields(const Element&, const Children&);
    static float HeightWithin(float room, const Element&);

    std::vector<Ref<Element>> oldRoots;
    std::vector<Element*> stack;
    std::vector<Layer> layers;
    bool areLayersSorted = true, isRunning = false;
    float pixelsPerUnit = 0.5f;
    Vector2 screenSize{1440, 2560};
    Matrix origin{1};
};

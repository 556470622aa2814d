// A rectangle of the interface. Every node of a screen is a SceneObject with an Element: the layout gives it its size and
// place, and a Label or a Picture beside it may show something. How a screen is written down: docs/screens.md.
//
// Sizes are units: the screen is 1440 wide and at least 2960 high, or wider. World places are window pixels from the lower
// left, so GetObject().GetPosition(), SetPosition, ToWorld and ToLocal speak of pixels, and of units around the pivot.
// Reading a size or a place first lays out what has changed.
#pragma once
#include "engine/object/Component.h"
#include "engine/ui/look/Spacing.h"
#include "engine/ui/look/SurfaceName.h"
#include "engine/ui/motion/SkeletonPart.h"
#include <array>
#include <optional>

class Canvas;
class Graphic;
class Group;

/// How an element arranges its children. One that arranges none is as large as what it shows.
enum class Arrangement : unsigned char { None, Layers, Row, Column };
NAMES(Arrangement, None, Layers, Row, Column)

class Element : public Component, public SkeletonPart, private Placer {
public:
    ~Element() override;
    static Element* Of(const SceneObject& object);  // none for what is no part of the interface
    Element* GetParent() const;
    Canvas* GetCanvas() const;  // the nearest one that it lies on, or none

    // ---- size and place
    Vector2 GetSize() const;  // units
    void SetSize(Vector2);    // 0: as large as the content asks, or as the parent gives
    /// How far it is from where the layout puts it. y up: what the tweens of screens move.
    Vector2 GetAnchoredPosition() const { return {shift.x, -shift.y}; }
    void SetAnchoredPosition(Vector2);
    void SetAt(Vector2);  // in the room that it gets: {0, 0} is the upper left, {1, 1} the lower right
    void SetPart(float);  // of the parent's width: how full a bar is
    void SetColumns(int); // of a grid; 0 makes it what it was
    void SetAfloat(bool); // over its parent, without taking room
    Arrangement GetArrangement() const { return arrangement; }
    float GetAlign() const { return at.x; }  // 0: at the left of its room, and so the lines of a text

    // ---- in window pixels
    float GetPixelsPerUnit() const;  // its canvas's scale factor
    Rect GetRect() const;            // around its corners
    std::array<Vector2, 4> GetCorners() const;  // lower left, upper left, upper right, lower right
    Vector2 GetMiddle() const;
    bool Contains(Vector2 pixel) const;
    bool Overlaps(const Element&) const;  // touching is not enough

    // ---- looks
    float GetAlpha() const { return alpha; }
    void SetAlpha(float to) { alpha = to; }  // with all below it
    bool IsVisible() const { return visible; }
    bool IsOnScreen() const;  // nor is anything above it invisible, or on a canvas that is off
    void SetVisible(bool to) { visible = to; }  // what is invisible keeps its room, and lets pointers through
    void SetSurface(const std::string& name);     // "" for none
    const SurfaceName& GetSurface() const { return on; }

    // What a Skeleton above it does to it comes on top of all this, and is only seen.
    void SetPose(const SkeletonPose& to) override { pose = to; }
    void SetLook(std::string_view look) override { SetSurface(std::string(look)); }

    /// Whoever changes what it shows says so: it may want another size.
    void Resize();

    /// It came to where it is, or means something else now, and the player hasn't asked for it: he has to see it before Pointer
    /// takes his tap. What is shown, or jumps to another place, says so by itself.
    void ComeUnasked();

    FIELDS(Element, Component, on, size, widest, grow, part, gap, pad, pack, at, shift, pivot, fill, afloat, clips, columns, catches,
           alpha, visible, arrangement)
    OPERATIONS(Element, SetSize, SetAnchoredPosition, SetAt, SetPart, SetColumns, SetAlpha, SetVisible, SetSurface)

protected:
    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;
    void OnDestroy() override;
    int GetOrder() const override { return -10000; }  // the layout knows what is shown before anybody there asks for a size

private:
    friend class Layout;
    friend class Graphic;
    friend class Canvas;
    friend class Group;
    friend class InterfaceRenderer;
    friend class Pointer;
    friend class ScrollView;
    void Settle() override;
    void Moved() override;
    void Regrouped() override;
    void LostChild() override { Resize(); }
    void ChangedComponents() override { Resize(); }
    const Matrix* GetOrigin() const override;
    Element* AsElement() override { return this; }
    bool Fills() const { return fill.value_or(arrangement != Arrangement::None && !afloat); }
    bool IsLayer() const;    // a root, or lifted out of its canvas
    void JoinLayers();
    bool TakesPointers() const;
    bool IsShownByParent() const;  // and not as a layer of its own, or on a canvas that is off
    float GetAlphaAbove() const;
    Vector2 GetRest() const; // where the layout has its pivot
    void Jump(const Rect& to);
    double GetComing() const;
    void KeepGivenPlace();
    void PutInPlace();

    // As designers write them, from the upper left.
    SurfaceName on;              // what it lies on
    Vector2 size{0};
    float widest = 0;            // never wider than that
    float grow = 0;              // its share of the room that a row or column has left
    float part = 0;
    Length gap;                  // between children
    Padding pad;
    float pack = 0.5f;           // where children gather when there is room left: 0 at the beginning, 1 at the end
    Vector2 at{0.5f}, shift{0};  // its place in the room that it gets, 0 to 1, and away from there
    Vector2 pivot{0.5f};         // it turns and grows around that point, which is also its world place
    std::optional<bool> fill;    // takes the whole room across its parent's direction; what arranges children does
    bool afloat = false;         // lies over its parent without taking room: a dot, a close button
    bool clips = false;          // shows nothing beyond its rim
    int columns = 0;             // of a grid; 0: none
    std::optional<bool> catches; // pointers; what lies on a surface does
    float alpha = 1;
    bool visible = true;
    Arrangement arrangement = Arrangement::None;

    bool isEndlessAcross = false, isEndlessDown = false;  // what it holds may be larger: a ScrollView's
    Graphic* graphic = nullptr;
    Canvas* canvas = nullptr;  // on this very object
    Group* group = nullptr;

    SkeletonPose pose;

    // Found by the layout.
    Rect box;                // within its parent, from the upper left
    Vector2 wish{0};
    float givenWidth = -1;   // for which its height was worked out
    float yields = 0;        // of its height, when room is short: what a ScrollView in it can do without
    bool isOld = true;       // itself or something below it
    bool isTaker = false;    // of pointers
    bool hasTakers = true;   // itself, or among those below it
    bool isInLayers = false, isPut = false;
    Vector2 put{0};          // its object's local place, as far as the layout knows
    double cameUnasked = -1; // in true time
};

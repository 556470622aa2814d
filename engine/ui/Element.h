// A rectangle of the interface. Every node of a screen is a SceneObject with an Element: the layout gives it its size and
// place, and a Label or a Picture beside it may show something. How a screen is written down: docs/screens.md.
//
// Sizes are units: the window always has room for 1440 x 2960 of them, and a wider or higher one has more. World places are window
// pixels from the lower left: GetObject().GetPosition() and SetPosition() use pixels, ToWorld() and ToLocal() convert between pixels
// and units from the pivot.
// Reading a size or a place first lays out everything that has changed.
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

/// How an element arranges its children. With None it is as large as what its Graphic shows.
enum class Arrangement : unsigned char { None, Layers, Row, Column };
NAMES(Arrangement, None, Layers, Row, Column)

class Element : public Component, public SkeletonPart, private Placer {
public:
    ~Element() override;
    static Element* Of(const SceneObject& object);  // null for an object that isn't part of the interface
    Element* GetParent() const;
    Canvas* GetCanvas() const;  // the nearest canvas that the element lies on, or null

    // ---- size and place
    Vector2 GetSize() const;  // units
    void SetSize(Vector2);    // 0 in a direction: as large as the content needs, or as the parent allows
    /// The distance from the place that the layout gives it, in units, y up. Tweens of screens animate this.
    Vector2 GetAnchoredPosition() const { return {shift.x, -shift.y}; }
    void SetAnchoredPosition(Vector2);
    void SetAt(Vector2);  // in the room that the parent gives: {0, 0} is the upper left, {1, 1} the lower right
    void SetPart(float);  // its width as a share of the parent's: how full a bar is
    void SetColumns(int); // makes it a grid; 0: back to its own arrangement
    void SetAfloat(bool); // true: lies over its parent without taking room
    Arrangement GetArrangement() const { return arrangement; }
    float GetAlign() const { return at.x; }  // 0: at the left of its room, 1: at the right; also aligns the lines of its text

    // ---- in window pixels
    float GetPixelsPerUnit() const;  // the scale of the canvas that it lies on
    Rect GetRect() const;            // the upright rectangle around its corners, which may be turned
    std::array<Vector2, 4> GetCorners() const;  // lower left, upper left, upper right, lower right
    Vector2 GetMiddle() const;
    bool Contains(Vector2 pixel) const;
    bool Overlaps(const Element&) const;  // false if the two only touch

    // ---- looks
    float GetAlpha() const { return alpha; }
    void SetAlpha(float to) { alpha = to; }  // also applies to all elements below it
    bool IsVisible() const { return visible; }
    bool IsOnScreen() const;  // false also if an element above it is invisible, or its canvas is off
    void SetVisible(bool to) { visible = to; }  // an invisible element keeps its room and lets pointers through
    void SetSurface(const std::string& name);     // "" for none
    const SurfaceName& GetSurface() const { return on; }

    // What a Skeleton above it sets. The pose only changes how the element is drawn, not its place or size.
    void SetPose(const SkeletonPose& to) override { pose = to; }
    void SetLook(std::string_view look) override { SetSurface(std::string(look)); }

    /// Asks for a new layout. To be called when what the element shows has changed, since it may need another size.
    void Resize();

    /// Says that the element has appeared, moved or changed its meaning without the player's doing: Pointer then ignores taps on
    /// it until the player has had time to see it. Elements that are enabled or that the layout moves call this themselves.
    void ComeUnasked();
    /// With true, says that a tap on the element now does something else, such as taking an offer: Pointer waits as after ComeUnasked().
    /// With false, a tap does what it usually does, and counts at once.
    void OfferUnasked(bool);

    FIELDS(Element, Component, on, size, widest, grow, part, gap, pad, pack, at, shift, pivot, fill, afloat, clips, columns, halves, across,
           catches, alpha, visible, arrangement)
    OPERATIONS(Element, SetSize, SetAnchoredPosition, SetAt, SetPart, SetColumns, SetAlpha, SetVisible, SetSurface)

protected:
    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;
    void OnDestroy() override;
    int GetOrder() const override { return -10000; }  // enabled before components that may ask for a size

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
    bool IsLayer() const;    // whether it is a root, or lifted out of its canvas by one of its own
    void JoinLayers();
    bool TakesPointers() const;
    bool IsShownByParent() const;  // false if it is invisible, a layer of its own, or a canvas that is off
    float GetAlphaAbove() const;
    Vector2 GetRest() const; // where the layout puts its pivot
    void Jump(const Rect& to);
    double GetComing() const;
    void KeepGivenPlace();
    void PutInPlace();

    // Fields that designers set in content; places count from the upper left. docs/screens.md describes them.
    SurfaceName on;              // the surface behind it
    Vector2 size{0};
    float widest = 0;            // the largest width; 0: no limit
    float grow = 0;              // its share of the room that a row or column has left
    float part = 0;
    Length gap;                  // between children
    Padding pad;
    float pack = 0.5f;           // where the children of a row or column gather when room is left: 0 at the beginning, 1 at the end
    Vector2 at{0.5f}, shift{0};  // its place in the room that it gets, 0 to 1, and a distance from there in units
    Vector2 pivot{0.5f};         // the point that it turns and grows around, which is also its object's position
    std::optional<bool> fill;    // takes the whole room across its parent's direction; by default elements that arrange children do
    bool afloat = false;         // lies over its parent without taking room: a dot, a close button
    bool clips = false;          // cuts off what sticks out
    int columns = 0;             // of a grid; 0: none
    bool halves = false;         // a column whose children stand in two, side by side, where there is room for both
    bool across = false;         // stands above both halves of its column
    std::optional<bool> catches; // whether it takes pointers; by default if it has a surface or hears pointer events
    float alpha = 1;
    bool visible = true;
    Arrangement arrangement = Arrangement::None;

    bool isEndlessAcross = false, isEndlessDown = false;  // set by ScrollView: the content may be larger than the element
    Graphic* graphic = nullptr;
    Canvas* canvas = nullptr;  // the one on this very object, or null
    Group* group = nullptr;

    SkeletonPose pose;

    // Results of the layout.
    Rect box;                // within its parent, from the upper left
    Vector2 wish{0};
    float givenWidth = -1;   // the width for which the height in `wish` was measured
    float yields = 0;        // how much of its height it can give up when room is short, thanks to a ScrollView in it
    bool isOld = true;       // it or an element below it needs a new layout
    bool isInHalves = false; // whether its children stand in halves
    enum class Half : unsigned char { Both, Left, Right } half = Half::Both;  // where it stands itself, if its parent has halves
    bool hasHalves = false;  // whether it or an element below it has halves
    bool isTaker = false;    // whether it takes pointers
    bool hasTakers = true;   // whether it or an element below it takes pointers
    bool isInLayers = false, isPut = false;
    Vector2 put{0};          // the local position that the layout last gave to its object
    double cameUnasked = -1;     // when it last came unasked, in true time
    double offeredUnasked = -1;  // since when a tap does something else, in true time; -1: it doesn't
};

// Finds out what lies under a finger or the mouse, and tells its components (PointerEvents.h). An element takes pointers if it
// has a surface, hears such events, or says "catches": true; a Group can let them through. Where no element lies, a WorldReach
// finds the object of the world. It also ignores taps that were meant for something else: see IsMeant.
#pragma once
#include "engine/object/Ref.h"
#include "engine/object/Math.h"
#include "engine/ui/pointer/PointerEvents.h"
#include <functional>
#include <vector>

class Element;
class SceneObject;
class ScrollView;

class Pointer {
public:
    static Ref<Element> TopAt(Vector2 pixel);    // the topmost element there, or null
    static Element* FindHit(Element&, Vector2 pixel);  // which part of the element a tap would reach if nothing covered it
    static bool IsOverInterface(Vector2 pixel);  // then a tap there isn't meant for the battle
    static bool IsOverInterface(int touch);      // for the present place of a touch
    static bool IsTaken(int touch);              // the touch began on something: not on the empty battle

    static bool IsAnswering();               // true while the handlers of the player's tap or back key run
    static bool HasAsked(double seconds);    // whether the last tap, drag or scroll is so recent: what comes now may be its answer

    /// Whether a tap is meant for what lies there. It isn't if that has just appeared by itself, or if the player keeps tapping
    /// at a place where something else lay before.
    static bool IsMeant(Vector2 pixel) { return Statics<Pointer>().IsMeant(pixel, FindAt(pixel)); }
    static void Uncover();                   // to be called when a window closes: what lay below it comes under the player's finger

    static void Select(SceneObject*);  // null to deselect

    /// Called by the application each frame: tells components what the touches did.
    void Advance();

private:
    struct Hit {
        Ref<SceneObject> object, reach;  // an element's object, or one of the world with the object of the WorldReach that found it
    };
    struct Finger {
        int id = 0;
        PointerEvent event;
        Hit hit;
        Ref<SceneObject> pressed, clicked, dragged;
        double since = 0;
        bool isTaken = false;
    };
    void GoBack();
    void Press(Finger&);
    static Hit FindAt(Vector2 pixel);
    template <class Is> static SceneObject* FindUpwards(const Hit&, Is);
    template <class Receiver> static SceneObject* FindReceiver(const Hit&);
    static ScrollView* FindList(const Hit&);
    bool IsSecondTap(Vector2 pixel) const;  // the second half of a double tap, whose first tap has already been answered
    bool IsMeant(Vector2 pixel, const Hit&) const;
    bool GoesOn(Vector2 pixel, double came) const;
    double GetComing(Vector2 pixel, const Hit&) const;
    static double WhenItCame(const Hit&);
    void Move(Finger&);
    void Release(Finger&);
    void Answer(const std::function<void()>&);

    std::vector<Finger> fingers;
    struct {
        Ref<SceneObject> on;
        Vector2 at{0};
        double end = -1;
    } lastTap;
    struct {
        Ref<SceneObject> on;  // what lay there at the first tap
        Vector2 at{0};
        double begin = -1, last = -1;
    } series;  // quick taps at one place
    double lastAsked = -1, uncovered = -1;
    Ref<SceneObject> selected;
    bool isAnswering = false;
};

// What lies under a finger. An element takes part if it lies on a surface or says "catches": true, which makes an invisible
// catcher; a Group may keep everything below it out. Where none lies, a WorldReach says what of the world does. The events that
// components get: PointerEvents.h.
#pragma once
#include "engine/object/Ref.h"
#include "engine/object/Math.h"
#include "engine/ui/pointer/PointerEvents.h"
#include <functional>
#include <vector>

class Element;
class SceneObject;

class Pointer {
public:
    static Ref<Element> TopAt(Vector2 pixel);    // the topmost
    static Element* FindHit(Element&, Vector2 pixel);  // what of it a tap there reaches, if nothing lies above
    static bool IsOverInterface(Vector2 pixel);  // so it is none for the battle
    static bool IsOverInterface(int touch);      // where that touch is now, or was pressed
    static bool IsTaken(int touch);              // something lay there as it came down: it is no tap on the battle itself

    static bool IsAnswering();               // what happens now is what the player's tap, or the back key, has asked for
    static bool HasAsked(double seconds);    // for anything so long ago: what comes now may be the answer

    /// A tap there means what lies there. It doesn't when that has just come by itself, or when he goes on tapping where
    /// something else lay.
    static bool IsMeant(Vector2 pixel) { return Statics<Pointer>().IsMeant(pixel, FindAt(pixel)); }
    static void Uncover();                   // a window closes: what lies below comes under the finger that was on it

    static void Select(SceneObject*);  // none to deselect

    /// The application's: hands on what the touches of this frame did.
    void Advance();

private:
    struct Hit {
        Ref<SceneObject> object, reach;  // an element's, or one of the world and whose WorldReach has found it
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
    bool IsSecondTap(Vector2 pixel) const;  // of two: the first there has just been answered
    bool IsMeant(Vector2 pixel, const Hit&) const;
    bool GoesOn(Vector2 pixel, double came) const;
    double GetComing(Vector2 pixel, const Hit&) const;
    static double WhenItCame(const Hit&);
    void Move(Finger&);
    void Release(Finger&, bool isClick);
    void Answer(const std::function<void()>&);

    std::vector<Finger> fingers;
    struct {
        Ref<SceneObject> on;
        Vector2 at{0};
        double end = -1;
    } lastTap;
    struct {
        Ref<SceneObject> on;  // that lay there when he began
        Vector2 at{0};
        double begin = -1, last = -1;
    } series;  // of taps at one place
    double lastAsked = -1, uncovered = -1;
    Ref<SceneObject> selected;
    bool isAnswering = false;
};

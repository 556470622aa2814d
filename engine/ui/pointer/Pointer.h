// What lies under a finger. An element takes part if it lies on a surface or says "catches": true, which makes an invisible
// catcher; a Group may keep everything below it out. The events that components get: PointerEvents.h.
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

    static bool IsSecondTap(Vector2 pixel);  // of two: the first there has just been answered
    static bool IsAnswering();               // what happens now is what the player's tap, or the back key, has asked for
    static void AnswerTap(Vector2 pixel, const std::function<void()>& answer);  // for who reads touches himself

    static void Select(SceneObject*);  // none to deselect

    /// The application's: hands on what the touches of this frame did.
    void Advance();

private:
    struct Finger {
        int id = 0;
        PointerEvent event;
        Ref<Element> hit;
        Ref<SceneObject> pressed, clicked, dragged;
    };
    void GoBack();
    void Press(Finger&);
    bool IsSecondTapElsewhere(const Finger&) const;
    void Move(Finger&);
    void Release(Finger&, bool isClick);
    void Answer(const std::function<void()>&);

    std::vector<Finger> fingers;
    struct {
        Ref<SceneObject> on;
        Vector2 at{0};
        double end = -1;
    } lastTap;
    Ref<SceneObject> selected;
    bool isAnswering = false;
};

// What lies under a finger. An element takes part if it lies on a surface or says "catches": true, which makes an invisible
// catcher; a Group may keep everything below it out. The events that components get: PointerEvents.h.
#pragma once
#include "engine/object/Ref.h"
#include "engine/object/Math.h"
#include "engine/ui/pointer/PointerEvents.h"
#include <vector>

class Element;
class SceneObject;

class Pointer {
public:
    static std::vector<Ref<Element>> HitsAt(Vector2 pixel);  // the topmost first
    static Ref<Element> TopAt(Vector2 pixel);                // the first of them
    static bool IsOverInterface(Vector2 pixel);              // so it is none for the battle
    static bool IsOverInterface(int touch);                  // where that touch is now, or was pressed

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
    static void Collect(Element&, Vector2 pixel, std::size_t most, std::vector<Ref<Element>>& hits);
    static void FindHits(Vector2 pixel, std::size_t most, std::vector<Ref<Element>>& hits);

    std::vector<Finger> fingers;
    struct {
        Ref<SceneObject> on;
        Vector2 at{0};
        double end = -1;
    } lastTap;
    Ref<SceneObject> selected;
    std::vector<Ref<Element>> top;  // of the latest question, so that asking takes no memory
};

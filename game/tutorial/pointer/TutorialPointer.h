// The pointing hand. It shows where to tap, by tapping beside the target, which glows; or what to drag where, by dragging itself.
// It follows a target that moves, and runs on true time, since its target is often in a window that pauses the game. There is only
// one hand, on the TutorialScreen: the latest caller of Show() has it.
#pragma once
#include "engine/object/Component.h"
#include "engine/time/Tween.h"
#include "game/tutorial/TutorialPointerConfiguration.h"

class Element;
class Skeleton;

class TutorialPointer : public Component {
public:
    Needed<Element> group;             // fades in and out
    Needed<SceneObject> pointer;       // lies over the target
    Needed<Element> hand, glow;        // parts of the pointer
    Needed<Skeleton> pointerAnimator;  // plays "Click"

    int Show(const TutorialPointerConfiguration&);  // returns the number of this showing, for Hide(int)
    int ShowMeanwhile(const TutorialPointerConfiguration&);  // once this is hidden, the hand goes back to what it showed before
    void Hide();
    void Hide(int showing);  // only if the hand still shows what had that number
    Ref<SceneObject> GetTarget() const;  // what the player is to tap; none during a drag, or while nothing is shown
    static Vector3 AdjustPos(float x, float y, float z);  // scales an offset on a 1440 × 2960 screen to this window
    static Vector2 FindHandSide(Vector2 pixel);  // beside a target there: towards the middle of the screen, where it has room and hides nothing

    FIELDS(TutorialPointer, Component, group, pointer, hand, glow, pointerAnimator)
    OPERATIONS(TutorialPointer, Hide)

protected:
    void OnCreate() override;
    void OnAfterFrame() override;

private:
    void OnShow();
    void OnHidden();
    void StartDrag();
    void DragAnew();
    void Surround(Vector2 pixels);
    Vector3 PlaceOf(const Ref<TutorialReference>&, int index) const;

    std::optional<TutorialPointerConfiguration> configuration;
    Tween sequence;  // the drag
    int showings = 0, current = 0;  // how many there were; the number of the current one, 0 while the hand is hidden
    std::optional<TutorialPointerConfiguration> interrupted;
    int interruptedShowing = 0;
};

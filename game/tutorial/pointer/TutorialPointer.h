// Shows where to tap: a hand does it beside the target, which glows. Or what to drag where: then the hand does that.
// It follows a target that moves, and runs on true time: what it shows is often in a window that pauses the game. There is one, on
// the TutorialScreen: whoever points last has it.
#pragma once
#include "engine/object/Component.h"
#include "engine/time/Tween.h"
#include "game/tutorial/TutorialPointerConfiguration.h"

class Element;
class Skeleton;

class TutorialPointer : public Component {
public:
    Needed<Element> group;             // fades
    Needed<SceneObject> pointer;       // lies over the target
    Needed<Element> hand, glow;        // parts of it
    Needed<Skeleton> pointerAnimator;  // plays "Click"

    int Show(const TutorialPointerConfiguration&);  // says which showing it is
    int ShowMeanwhile(const TutorialPointerConfiguration&);  // once that is hidden, it goes back to what it showed before
    void Hide();
    void Hide(int showing);  // unless somebody else has it by now
    Ref<SceneObject> GetTarget() const;  // to be tapped; none while nothing is shown
    static Vector3 AdjustPos(float x, float y, float z);  // an offset in this window
    static Vector2 FindHandSide(Vector2 pixel);  // of what lies there: towards the middle of the screen, where it has room and hides nothing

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
    int showings = 0, current = 0;  // none while it is hidden
    std::optional<TutorialPointerConfiguration> interrupted;
    int interruptedShowing = 0;
};

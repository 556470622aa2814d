// The hand that shows where to tap, or what to drag where. It follows a target that moves, and runs on true time: what it shows is
// often in a window that pauses the game. There is one, on the TutorialScreen: whoever points last has it.
#pragma once
#include "engine/object/Component.h"
#include "engine/time/Tween.h"
#include "game/tutorial/TutorialPointerConfiguration.h"

class Element;
class Skeleton;

class TutorialPointer : public Component {
public:
    Needed<Element> group;             // fades
    Needed<SceneObject> pointer;       // the hand
    Needed<Skeleton> pointerAnimator;  // plays "Click"

    int Show(const TutorialPointerConfiguration&);  // says which showing it is
    void Hide();
    void Hide(int showing);  // unless somebody else has it by now
    Ref<SceneObject> GetTarget() const;  // to be tapped; none while nothing is shown
    static Vector3 AdjustPos(float x, float y, float z);  // an offset in this window

    FIELDS(TutorialPointer, Component, group, pointer, pointerAnimator)
    OPERATIONS(TutorialPointer, Hide)

protected:
    void OnAfterFrame() override;

private:
    void OnShow();
    void OnHidden();
    void StartDrag();
    Vector3 PlaceOf(const Ref<TutorialReference>&, int index) const;

    std::optional<TutorialPointerConfiguration> configuration;
    Tween sequence;  // the drag
    int showings = 0;
};

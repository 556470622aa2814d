// Attaches its object to a joint of the figure above it: a weapon in a hand, a flash at a muzzle, a collider on a head. Write
// {"name": "Hand", "joint": "handR"} below the figure's object.
//
// The place is only computed when it is needed. If code turns the object after the animators have run (OnAfterFrame), the
// figure's joint turns, too, for that frame and with all that hangs on it.
#pragma once
#include "engine/object/Component.h"

class FigureModel;

class JointFollower : public Component, private Placer {
public:
    std::string joint;
    Ref<FigureModel> ofFigure;  // by default the nearest one above

    void SetJoint(const std::string& name);
    void FindMistakes(Mistakes&) const;
    static void ExpectMoves();  // called by the application each frame, after the animators

    FIELDS(JointFollower, Component, joint, ofFigure)
    OPERATIONS(JointFollower, SetJoint)

protected:
    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;

private:
    void Settle() override;
    void Moved() override;

    bool isSettling = false, isSettled = false;
};

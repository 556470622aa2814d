// Keeps its object at a joint of the figure above it, so that components and children can live there: a weapon in a hand,
// a flash at a muzzle, a collider on a head. {"name": "Hand", "joint": "handR"} below the figure's object.
//
// The place is only worked out when somebody asks for it. Code that turns the object after the animators have run
// (OnAfterFrame) turns the figure's joint for that frame, with all that hangs on it.
#pragma once
#include "engine/object/Component.h"

class FigureModel;

class JointFollower : public Component, private Placer {
public:
    std::string joint;
    Ref<FigureModel> ofFigure;  // the nearest above it, if nothing is set

    void SetJoint(const std::string& name);
    void FindMistakes(Mistakes&) const;
    static void ExpectMoves();  // the application's, when the animators have run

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

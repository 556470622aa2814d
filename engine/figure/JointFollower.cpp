/*
 * Keeps an object at a joint of a figure, and passes turns of the object back to that joint. Each
 * frame ExpectMoves marks the followers as unsettled; Settle then asks the figure for the joint's
 * place, which may make it work out its pose. Moved goes the other way and unsettles the other
 * followers of the same figure.
 */
#include "engine/figure/JointFollower.h"
#include "engine/data/Registry.h"
#include "engine/figure/Figure.h"
#include "engine/figure/FigureLibrary.h"
#include "engine/figure/FigureModel.h"
#include "engine/object/Roster.h"

REGISTER_LOOK(JointFollower);

void JointFollower::OnCreate() {
    if (!ofFigure) ofFigure = GetInParents<FigureModel>(true);
}

void JointFollower::OnEnable() {
    Statics<Roster<JointFollower>>().Enter(*this);
    GetObject().SetPlacer(this);
    isSettled = false;
    GetObject().ExpectMove();
}

// The object must let go of its placer, or it would keep a pointer to a component that is switched
// off.
void JointFollower::OnDisable() {
    Statics<Roster<JointFollower>>().Leave(*this);
    GetObject().SetPlacer(nullptr);
}

/// Code may choose the figure or its weapon later: so without a figure a joint of any figure is accepted, and with one also a
/// joint of any weapon.
void JointFollower::FindMistakes(Mistakes& mistakes) const {
    if (joint.empty()) return;
    auto above = ofFigure ? ofFigure : GetInParents<FigureModel>(true);
    if (above && above->GetShape() && above->HasJoint(joint)) return;
    if (auto problem = Figures().JudgeJoint(joint, false); !problem.empty()) mistakes.Add("joint", problem);
    else if (above && above->GetShape() && !Figures().CanBeHeld(joint))
        mistakes.Add("joint", fmt::format("\"{}\" has no joint \"{}\"", above->figure.text, joint));
}

void JointFollower::SetJoint(const std::string& name) {
    joint = name;
    isSettled = false;
    GetObject().ExpectMove();
}

void JointFollower::ExpectMoves() {
    for (JointFollower* one : Statics<Roster<JointFollower>>().GetAll()) {
        if (!one) continue;
        one->isSettled = false;
        one->GetObject().ExpectMove();
    }
}

/// Moves an object to a place in the world, without scaling it.
static void PlaceBeside(SceneObject& object, const Matrix& world) {
    const SceneObject* parent = object.GetParent();
    Matrix local = parent ? glm::inverse(parent->GetPlace()) * world : world;
    // The columns are brought to length 1 because quat_cast expects a pure rotation; this also
    // drops the scale of the joint and the parent.
    glm::mat3 turn(glm::normalize(Vector3(local[0])), glm::normalize(Vector3(local[1])), glm::normalize(Vector3(local[2])));
    object.Place(local[3], glm::quat_cast(turn));
}

void JointFollower::Settle() {
    // isSettling makes a nested call return at once. Without a figure the follower stays
    // unsettled, so one that is set later still counts.
    if (isSettled || isSettling || !ofFigure) return;
    isSettling = true;
    PlaceBeside(GetObject(), ofFigure->GetJointPlace(joint));
    isSettling = false;
    isSettled = true;
}

/// Code has turned the object: turns the figure's joint in the same way, until its next pose.
void JointFollower::Moved() {
    if (!ofFigure || !ofFigure->GetShape()) return;
    int index = ofFigure->GetShape()->Find(joint);
    if (index < 0) return;
    const SceneObject &object = GetObject(), &figure = ofFigure->GetObject();
    Quaternion wanted = (object.GetParent() ? object.GetParent()->GetTurn() : Quaternion(1, 0, 0, 0)) * object.GetLocalTurn();
    glm::mat3 now(ofFigure->GetJointPlace(joint));
    for (int axis = 0; axis < 3; ++axis) now[axis] = glm::normalize(now[axis]);
    // The turn that leads from the joint's present direction to the wanted one, in world axes. The
    // next line expresses it in the figure's axes: if the figure is yawed by 90 degrees, 30
    // degrees around the world's x become 30 around its own z.
    Quaternion further = wanted * glm::inverse(glm::quat_cast(now)), facing = figure.GetTurn();
    ofFigure->TurnForThisPose(index, glm::inverse(facing) * further * facing);
    // Others may hang on joints below the turned one, so their places are out of date. This one
    // already has the wanted turn.
    for (JointFollower* other : Statics<Roster<JointFollower>>().GetAll())
        if (other && other != this && other->ofFigure == ofFigure) {
            other->isSettled = false;
            other->GetObject().ExpectMove();
        }
}

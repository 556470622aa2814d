/*
 * Registers the figure and animator types and gives their methods bodies that at most keep a value
 * or return a plain default. The figure's name, its look, the joint's name and the controller are
 * stored. Floats, colours, triggers and motions that are passed in are dropped, so a getter
 * returns its default whatever was set before.
 */
#include "engine/data/Registry.h"
#include "engine/figure/Animator.h"
#include "engine/figure/FigureModel.h"
#include "engine/figure/JointFollower.h"
REGISTER_LOOK(FigureModel);
REGISTER_LOOK(JointFollower);
REGISTER(Animator);
REGISTER(AnimatorController);
REGISTER(Material);
// Only the text of the name goes through JSON, here and in Write, so the two must change together.
void ValueIo<FigureName>::Read(FigureName& name, const JsonValue& from, Reader& reader) { reader.Read(name.text, from); }
void ValueIo<FigureName>::Write(const FigureName& name, JsonWriter& to, const Names&) { to.Text(name.text); }
void FigureModel::SetFigure(const std::string& name) { figure.text = name; }
void FigureModel::SetLook(int to) { look = to; }
void FigureModel::Hold(const std::string&, const std::string&) {}
bool FigureModel::HasValue(const std::string&) const { return false; }
void FigureModel::SetFloat(const std::string&, float) {}
void FigureModel::SetColor(const std::string&, const Color&) {}
float FigureModel::GetFloat(const std::string&) const { return 0; }
Color FigureModel::GetColor(const std::string&) const { return {}; }
void FigureModel::SetMaterial(const Ref<Material>&) {}
bool FigureModel::HasJoint(std::string_view) const { return false; }
// Any joint is said to be at the place of the object itself, although HasJoint denies them all.
Matrix FigureModel::GetJointPlace(std::string_view) const { return GetObject().GetPlace(); }
void FigureModel::TurnJoint(std::string_view, Vector3) {}
Bounds FigureModel::GetBounds() const { return {GetObject().GetPosition(), 1}; }
void FigureModel::OnCreate() {}
void FigureModel::OnEnable() {}
void FigureModel::OnDisable() {}
void JointFollower::SetJoint(const std::string& name) { joint = name; }
void JointFollower::OnEnable() {}
void JointFollower::OnDisable() {}
void JointFollower::Settle() {}
void JointFollower::Moved() {}
void AnimatorController::OnEnable() {}
// No name is found: -1 can't be mistaken for an index.
int AnimatorController::FindParameter(std::string_view) const { return -1; }
void Animator::SetTrigger(const std::string&) {}
void Animator::ResetTrigger(const std::string&) {}
void Animator::SetBool(const std::string&, bool) {}
void Animator::SetInteger(const std::string&, int) {}
void Animator::SetFloat(const std::string&, float) {}
float Animator::GetFloat(const std::string&) const { return 0; }
void Animator::SetController(const Ref<AnimatorController>& to) { controller = to; }
void Animator::Play(const std::string&, int, float) {}
AnimatorStateInfo Animator::GetState(int) const { return {}; }
// Equal names give equal numbers within one run. The cast narrows the hash to an int, so it can be
// negative and two names can share a number. The value depends on the standard library, so it is
// no good for saved data.
int Animator::HashOf(std::string_view name) { return int(std::hash<std::string_view>()(name)); }
void Animator::OnCreate() {}
void Animator::OnEnable() {}
void Animator::OnDisable() {}
void ValueIo<AnimatorParameter>::Read(AnimatorParameter&, const JsonValue&, Reader&) {}
void ValueIo<AnimatorParameter>::Write(const AnimatorParameter&, JsonWriter&, const Names&) {}
void ValueIo<AnimatorCondition>::Read(AnimatorCondition&, const JsonValue&, Reader&) {}
void ValueIo<AnimatorCondition>::Write(const AnimatorCondition&, JsonWriter&, const Names&) {}

/*
 * Takes a prop's hierarchy apart and hangs its pieces on joints of the same names. Configure()
 * runs on the first frame and again after SetParentJoint(), and does nothing until both joint and
 * prop are set.
 */
#include "game/spare/parts/AttachRig.h"
#include "engine/data/Registry.h"
#include "engine/figure/Animator.h"
#include "engine/figure/FigureModel.h"
#include "engine/figure/JointFollower.h"
#include "engine/system/Log.h"

REGISTER(AttachRig);
REGISTER(AttachNotRotPos);

Ref<SceneObject> TransformExtension::FindDeep(const Ref<SceneObject>& parent, std::string_view name) {
    if (!parent || parent->name == name) return parent;
    return parent->FindDescendant(name);
}

void AttachRig::SetParentJoint(const Ref<SceneObject>& joint) {
    parentJoint = joint;
    // Listeners hear of the joint before the parts hang on it.
    onSetJoint.Invoke(joint);
    Configure();
}

void AttachRig::Configure() {
    if (!parentJoint || !prop) return;
    if (auto* animator = Get<Animator>()) Destroy(*animator);
    std::vector<Ref<SceneObject>> parts{prop};  // collected first, since attaching takes the prop apart
    // The list grows while it is walked, so grandchildren are reached too. An index survives the
    // reallocation by push_back; an iterator would not.
    for (std::size_t i = 0; i < parts.size(); ++i)
        for (auto& child : parts[i]->GetChildren()) parts.push_back(child.get());
    // A copy, because Attach() renames the prop itself as the first part.
    const std::string propName = prop->name;
    for (auto& part : parts) Attach(*part, propName);
}

void AttachRig::Attach(SceneObject& part, const std::string& propName) {
    SceneObject* joint = FindJoint(part.name);
    if (!joint) return Log::Warning("[{}] Missing prop joint ({}) in main", GetName(), part.name);
    part.SetParent(joint, false);
    // "Strap" of the prop "Hat" becomes "Hat_Strap", so that a later search for the joint "Strap"
    // doesn't take this part for it.
    part.name = propName + "_" + part.name;
    if (part.Get<AttachNotRotPos>()) return;
    part.SetLocalPosition(Vector3(0));
    part.SetLocalTurn(Quaternion(1, 0, 0, 0));
}

/// Finds a joint by its name. A figure's joint gets an object of its own only when something is attached to it.
SceneObject* AttachRig::FindJoint(const std::string& name) const {
    if (auto known = TransformExtension::FindDeep(parentJoint, name)) return known.Get();
    auto* figure = parentJoint->GetInChildren<FigureModel>(true);
    if (!figure || !figure->HasJoint(name)) return nullptr;
    // Created under the joint's own name, so the next search finds this object instead of creating
    // a second one.
    SceneObject& joint = TheWorld().Create(name, &figure->GetObject());
    joint.Add<JointFollower>().SetJoint(name);
    return &joint;
}

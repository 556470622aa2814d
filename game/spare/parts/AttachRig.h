// Puts the parts of a prop on the joints of the same names: a hat on a head, a weapon in a hand.
#pragma once
#include "engine/object/Component.h"
#include "engine/shared/CallList.h"

class AttachRig : public Component {
public:
    Ref<SceneObject> parentJoint;  // the figure, or the joint that contains the others
    Ref<SceneObject> prop;
    CallList<Ref<SceneObject>> onSetJoint;

    void SetParentJoint(const Ref<SceneObject>& joint);
    void Configure();

    FIELDS(AttachRig, Component, parentJoint, prop, onSetJoint)
    OPERATIONS(AttachRig, SetParentJoint, Configure)

protected:
    void OnFirstFrame() override { Configure(); }

private:
    SceneObject* FindJoint(const std::string& name) const;
    void Attach(SceneObject& part, const std::string& propName);
};

/// Marks a part of a prop that keeps its own position and rotation relative to the joint.
class AttachNotRotPos : public Component {
public:
    FIELDS(AttachNotRotPos, Component)
};

struct TransformExtension {
    /// The nearest object with this name: the parent itself or one below it. nullptr if there is none.
    static Ref<SceneObject> FindDeep(const Ref<SceneObject>& parent, std::string_view name);
};

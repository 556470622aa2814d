// Tell others of scene objects through shared variables.
#pragma once
#include "engine/object/Component.h"
#include "engine/shared/SharedVariable.h"

using SceneObjectList = SharedVariable<std::vector<Ref<SceneObject>>>;

/// Enters its object when it is created. Nobody takes it out again: what is gone reads as none.
class AddSceneObjectToList : public Component {
public:
    bool autoReference = true;
    Ref<SceneObject> referenceObject;  // in its own stead, without autoReference
    Ref<SceneObjectList> gameObjectList;
    FIELDS(AddSceneObjectToList, Component, autoReference, referenceObject, gameObjectList)
protected:
    void OnCreate() override;
};

class SceneObjectValueListAdapter : public Component {
public:
    Ref<SceneObjectList> gameObjectList;
    void Add(const Ref<SceneObject>&);
    void Remove(const Ref<SceneObject>&);
    FIELDS(SceneObjectValueListAdapter, Component, gameObjectList)
    OPERATIONS(SceneObjectValueListAdapter, Add, Remove)
};

/// Says "this is the one" whenever it is enabled.
class SceneObjectVariableSetter : public Component {
public:
    bool autoReference = true;
    Ref<SceneObject> reference;
    Ref<SharedSceneObject> gameObjectVariable;
    FIELDS(SceneObjectVariableSetter, Component, autoReference, reference, gameObjectVariable)
protected:
    void OnEnable() override;
};

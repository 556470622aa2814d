// Tell others of scene objects through shared variables.
#pragma once
#include "engine/object/Component.h"
#include "game/level/LevelShared.h"


/// Enters its object when it is created. Nobody takes it out again: what is gone reads as none.
class AddSceneObjectToList : public Component {
public:
    bool autoReference = true;
    Ref<SceneObject> referenceObject;  // in its own stead, without autoReference
    Ref<SceneObjectListVariable> gameObjectList;
    FIELDS(AddSceneObjectToList, Component, autoReference, referenceObject, gameObjectList)
protected:
    void OnCreate() override;
};

class SceneObjectValueListAdapter : public Component {
public:
    Ref<SceneObjectListVariable> gameObjectList;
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

// Publish objects of a scene in shared variables.
#pragma once
#include "engine/object/Component.h"
#include "game/level/LevelShared.h"


/// Adds its object to a list when it is created. It is never removed: a destroyed object reads as nullptr.
class AddSceneObjectToList : public Component {
public:
    bool autoReference = true;
    Ref<SceneObject> referenceObject;  // added instead of this object, without autoReference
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

/// Writes its object into a variable whenever it is enabled.
class SceneObjectVariableSetter : public Component {
public:
    bool autoReference = true;
    Ref<SceneObject> reference;
    Ref<SharedSceneObject> gameObjectVariable;
    FIELDS(SceneObjectVariableSetter, Component, autoReference, reference, gameObjectVariable)
protected:
    void OnEnable() override;
};

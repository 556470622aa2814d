/*
 * Puts scene objects into shared variables, either the component's own object or a given one.
 * Lists are changed by copying the value, editing the copy and writing it back with SetValue(), so
 * the variable receives each change as a whole.
 */
#include "game/spare/wiring/SharedObjects.h"
#include "engine/data/Registry.h"

REGISTER(AddSceneObjectToList);
REGISTER(SceneObjectValueListAdapter);
REGISTER(SceneObjectVariableSetter);

// Doesn't look for duplicates: an object added twice is in the list twice.
static void AddTo(const Ref<SceneObjectListVariable>& list, const Ref<SceneObject>& object) {
    if (!list) return;
    auto objects = list->GetValue();
    objects.push_back(object);
    list->SetValue(std::move(objects));
}

void AddSceneObjectToList::OnCreate() { AddTo(gameObjectList, autoReference ? Ref<SceneObject>(&GetObject()) : referenceObject); }

void SceneObjectValueListAdapter::Add(const Ref<SceneObject>& object) { AddTo(gameObjectList, object); }
void SceneObjectValueListAdapter::Remove(const Ref<SceneObject>& object) {
    if (!gameObjectList) return;
    auto objects = gameObjectList->GetValue();
    // Erases the first match only, so an object that was added twice stays in the list once.
    if (auto place = std::ranges::find(objects, object); place != objects.end()) objects.erase(place);
    gameObjectList->SetValue(std::move(objects));
}

void SceneObjectVariableSetter::OnEnable() {
    SetIfSet(gameObjectVariable, autoReference ? Ref<SceneObject>(&GetObject()) : reference);
}

/*
 * Enters the instantiations of the shared templates into the registry under plain names, one line
 * for each type and kind. It also holds the one part of event replay that needs no template:
 * SharedEvent::Tell packs raised values into a tuple for Remember, and Register plays the kept
 * ones to a new listener.
 */
#include "engine/data/Registry.h"
#include "engine/shared/SceneLocal.h"
#include "engine/shared/SharedList.h"

REGISTER(SharedVariableBase);
REGISTER(SharedEventBase);

REGISTER_AS(SharedVariable<bool>, SharedBool);
REGISTER_AS(SharedVariable<int>, SharedInt);
REGISTER_AS(SharedVariable<float>, SharedFloat);
REGISTER_AS(SharedVariable<double>, SharedDouble);
REGISTER_AS(SharedVariable<std::string>, SharedString);
REGISTER_AS(SharedVariable<Vector2>, SharedVector2);
REGISTER_AS(SharedVariable<Vector3>, SharedVector3);
REGISTER_AS(SharedVariable<Color>, SharedColor);
REGISTER_AS(SharedVariable<Ref<SceneObject>>, SharedSceneObject);

// A list is also a SharedVariable of a vector, but only Add and Remove raise onAdd and onRemove;
// SetValue on it raises just onChange.
REGISTER_AS(SharedList<int>, SharedIntList);
REGISTER_AS(SharedList<std::string>, SharedStringList);

// Constants share only SharedValue with the variables, so they have no change event to listen to.
REGISTER_AS(SharedConstant<bool>, ConstantBool);
REGISTER_AS(SharedConstant<int>, ConstantInt);
REGISTER_AS(SharedConstant<float>, ConstantFloat);
REGISTER_AS(SharedConstant<double>, ConstantDouble);
REGISTER_AS(SharedConstant<std::string>, ConstantString);
REGISTER_AS(SharedConstant<Vector2>, ConstantVector2);
REGISTER_AS(SharedConstant<Vector3>, ConstantVector3);

REGISTER_AS(SharedEvent<>, SharedVoidEvent);
REGISTER_AS(SharedEvent<bool>, SharedBoolEvent);
REGISTER_AS(SharedEvent<int>, SharedIntEvent);
REGISTER_AS(SharedEvent<float>, SharedFloatEvent);
REGISTER_AS(SharedEvent<double>, SharedDoubleEvent);
REGISTER_AS(SharedEvent<std::string>, SharedStringEvent);
REGISTER_AS(SharedEvent<Vector2>, SharedVector2Event);
REGISTER_AS(SharedEvent<Vector3>, SharedVector3Event);
REGISTER_AS(SharedEvent<Ref<SceneObject>>, SharedSceneObjectEvent);

// Interfaces, for fields that take a variable, a constant or a scene's own variable.
REGISTER_AS(SharedValue<bool>, BoolValue);
REGISTER_AS(SharedValue<int>, IntValue);
REGISTER_AS(SharedValue<float>, FloatValue);
REGISTER_AS(SharedValue<double>, DoubleValue);
REGISTER_AS(SharedValue<std::string>, StringValue);
REGISTER_AS(SharedValue<Vector2>, Vector2Value);
REGISTER_AS(SharedValue<Vector3>, Vector3Value);
// Of the types registered here only SharedColor implements this, as there is no constant or scene
// variable for Color.
REGISTER_AS(SharedValue<Color>, ColorValue);
REGISTER_AS(SharedValue<Ref<SceneObject>>, SceneObjectValue);

// The scene's bool has no other name here: DoneFlag is an alias of this same type.
REGISTER_AS(SharedVariableInstance<bool>, DoneFlag);
REGISTER_AS(SharedVariableInstance<int>, SceneInt);
REGISTER_AS(SharedVariableInstance<float>, SceneFloat);
REGISTER_AS(SharedVariableInstance<double>, SceneDouble);
REGISTER_AS(SharedVariableInstance<std::string>, SceneString);
REGISTER_AS(SharedVariableInstance<Vector2>, SceneVector2);
REGISTER_AS(SharedVariableInstance<Vector3>, SceneVector3);

REGISTER_AS(SharedEventInstance<>, SceneVoidEvent);
REGISTER_AS(SharedEventInstance<bool>, SceneBoolEvent);
REGISTER_AS(SharedEventInstance<int>, SceneIntEvent);
REGISTER_AS(SharedEventInstance<float>, SceneFloatEvent);
REGISTER_AS(SharedEventInstance<std::string>, SceneStringEvent);
REGISTER_AS(SharedEventInstance<Vector2>, SceneVector2Event);
REGISTER_AS(SharedEventInstance<Vector3>, SceneVector3Event);
REGISTER_AS(SharedEventInstance<Ref<SceneObject>>, SceneSceneObjectEvent);

// Relies on Tell to call it only with a replayCount above 0, since erasing from an empty list is
// undefined. With a count of 2 and A, B kept, raising C drops A and leaves B, C.
void SharedEventBase::Remember(Values values) {
    // Safe for a handler that raises again during its own replay, because Register walks a copy of
    // the list that shares the values.
    if (replayed.size() >= std::size_t(replayCount)) replayed.erase(replayed.begin());
    replayed.push_back(std::move(values));
}

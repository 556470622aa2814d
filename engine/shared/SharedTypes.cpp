#include "engine/data/Registry.h"
#include "engine/shared/SharedEvent.h"
#include "engine/shared/SharedVariable.h"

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
REGISTER_AS(SharedEvent<std::string>, SharedStringEvent);
REGISTER_AS(SharedEvent<Vector2>, SharedVector2Event);
REGISTER_AS(SharedEvent<Vector3>, SharedVector3Event);
REGISTER_AS(SharedEvent<Ref<SceneObject>>, SharedSceneObjectEvent);

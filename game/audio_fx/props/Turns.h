// Things that stay upright, lie any way round, or face somebody.
#pragma once
#include "engine/object/Component.h"
#include "game/core/events/KV_SharedReference.h"

/// Keeps its turn in the world, whatever it hangs on.
class FixedRotation : public Component {
public:
    Vector3 fixedRotation{0};  // degrees
    FIELDS(FixedRotation, Component, fixedRotation)
protected:
    void OnAfterFrame() override { GetObject().SetDegrees(fixedRotation); }
};

/// Keeps the one that it was created with.
class LockRotation : public Component {
public:
    FIELDS(LockRotation, Component)
protected:
    void OnCreate() override { initialRotation = GetObject().GetTurn(); }
    void OnFrame() override { GetObject().SetTurn(initialRotation); }
private:
    Quaternion initialRotation{1, 0, 0, 0};
};

class RandomRotation : public Component {
public:
    FIELDS(RandomRotation, Component)
protected:
    void OnEnable() override;
};

/// Faces the main camera when everything has moved. Switching it off leaves the object as it is.
class LookAtCamera : public Component {
public:
    Vector3 worldUp{0, 1, 0};
    bool KeepOriginalRotation = false;
    Vector3 additionalRotation{0};  // degrees, afterwards
    FIELDS(LookAtCamera, Component, worldUp, KeepOriginalRotation, additionalRotation)
protected:
    void OnFirstFrame() override { original = GetObject().GetTurn(); }
    void OnAfterFrame() override;
private:
    Quaternion original{1, 0, 0, 0};
};

class LookAtTargetSceneObject : public Component {
public:
    KV_SharedSceneObjectReference target;
    Vector3 worldUp{0, 1, 0}, postRotation{0};
    FIELDS(LookAtTargetSceneObject, Component, target, worldUp, postRotation)
protected:
    void OnAfterFrame() override;
};

/// Leaves its parent and shows where the target was a frame ago. It goes when the target does.
class FollowLastFramesLateUpdate : public Component {
public:
    Ref<SceneObject> target;
    FIELDS(FollowLastFramesLateUpdate, Component, target)
protected:
    void OnFirstFrame() override;
    void OnFrame() override;
    void OnAfterFrame() override;
private:
    Quaternion rotationOffset{1, 0, 0, 0}, lastFrameTurn{1, 0, 0, 0};
    Vector3 lastFramePosition{0};
};

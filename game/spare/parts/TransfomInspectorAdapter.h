// Moves and rotates an object when wired events call it.
#pragma once
#include "engine/object/Component.h"
#include "engine/shared/SharedVariable.h"

// Offers wired events simple calls that place and turn target, in world or local coordinates. The
// resets go through MoveTo, MoveToLocal, RotateTo and RotateToLocal, which need a target: if none
// is configured, they can be called only once OnFirstFrame has filled in the component's own
// object.
class TransfomInspectorAdapter : public Component {
public:
    Ref<SceneObject> target;  // its own object, if nothing is set

    // Call it after the first frame, because OnFirstFrame overwrites startPosition with the
    // position found then.
    void SetStartPosition(Vector3 to) { startPosition = to; }
    void ResetStartPosition() { MoveTo(startPosition); }
    void ResetStartLocalPosition() { MoveToLocal(startPosition); }
    void ResetPosition() { MoveTo(Vector3(0)); }
    void ResetLocalPosition() { MoveToLocal(Vector3(0)); }
    void MoveTo(Vector3 to) { target->SetPosition(to); }
    void MoveToLocal(Vector3 to) { target->SetLocalPosition(to); }
    void ResetRotation() { RotateTo(Vector3(0)); }
    void ResetLocalRotation() { RotateToLocal(Vector3(0)); }
    void RotateTo(Vector3 degrees) { target->SetDegrees(degrees); }
    void RotateToLocal(Vector3 degrees) { target->SetLocalDegrees(degrees); }

    FIELDS(TransfomInspectorAdapter, Component, target)
    OPERATIONS(TransfomInspectorAdapter, SetStartPosition, ResetStartPosition, ResetStartLocalPosition, ResetPosition, ResetLocalPosition,
               MoveTo, MoveToLocal, ResetRotation, ResetLocalRotation, RotateTo, RotateToLocal)

protected:
    void OnFirstFrame() override;

private:
    Vector3 startPosition{0};
};

/// Moves buttonGO to the position of referencePos.
class KV_Action_SetButtonPosition : public ConfigAsset {
public:
    Needed<SharedSceneObject> referencePos, buttonGO;
    // Reads both variables at the time of the call, so they may be filled late. If either holds no
    // object, nothing moves and only a log line is written.
    void Do();
    FIELDS(KV_Action_SetButtonPosition, ConfigAsset, referencePos, buttonGO)
    OPERATIONS(KV_Action_SetButtonPosition, Do)
};

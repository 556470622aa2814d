// Moves the real camera, whose object it is on, as the live VirtualCamera says. When another one becomes live, it glides over
// there.
#pragma once
#include "engine/object/Component.h"
#include "engine/view/camera/VirtualCamera.h"

enum class CameraBlend { Cut, EaseInOut, Linear };
NAMES(CameraBlend, Cut, EaseInOut, Linear)

class CameraBrain : public Component {
public:
    CameraBlend blend = CameraBlend::EaseInOut;
    float blendSeconds = 0.6f;
    bool ignoresTimeScale = false;
    bool isManual = false;  // only moves when ManualUpdate is called

    void SetBlend(CameraBlend kind, float seconds) { blend = kind; blendSeconds = seconds; }
    void Cut();  // the next shot doesn't blend with the present one
    void ManualUpdate();
    bool IsBlending() const { return isBlending; }
    static void UpdateAll();  // called by the application each frame, after the animators

    FIELDS(CameraBrain, Component, blend, blendSeconds, ignoresTimeScale, isManual)

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    void Update(float seconds);

    Ref<VirtualCamera> live;
    CameraShot shown, before;  // where the real camera is now, and where it was when the blend began
    float blended = 0, blendLength = 0;
    bool isBlending = false;
};

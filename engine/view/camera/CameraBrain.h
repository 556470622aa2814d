// Sits on the real camera and films as the live virtual camera says. When another becomes live it glides over.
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
    bool isManual = false;  // moves only when somebody calls ManualUpdate

    void SetBlend(CameraBlend kind, float seconds) { blend = kind; blendSeconds = seconds; }
    void Cut();  // the next picture is a new shot, whoever films it
    void ManualUpdate();
    bool IsBlending() const { return isBlending; }
    static void UpdateAll();  // the application's, after the animators

    FIELDS(CameraBrain, Component, blend, blendSeconds, ignoresTimeScale, isManual)

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    void Update(float seconds);

    Ref<VirtualCamera> live;
    CameraShot shown, before;  // on the real camera now, and when the blend began
    float blended = 0, blendLength = 0;
    bool isBlending = false;
};

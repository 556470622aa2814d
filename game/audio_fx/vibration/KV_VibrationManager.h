// Makes the device vibrate, unless the player has switched that off. To vibrate, call GameBoxHelper::StartVibration, which raises the event
// that this class listens to.
#pragma once
#include "engine/object/Component.h"
#include "engine/services/Haptics.h"
#include "engine/shared/SharedEvent.h"
#include "engine/shared/SharedVariable.h"

using KV_HapticTypeEvent = SharedEvent<HapticType>;

class KV_VibrationManager : public Component {
public:
    static constexpr const char* vibrationKey = "vibrationON";  // a preference: 1 for on, the default

    bool showLogs = false;
    Usual<SharedBool> vibrationOn;
    float loopInstensity = 0.2f, loopSharpness = 0.75f, loopDuration = 1;
    Ref<SharedBoolEvent> onVibrationStatusChange;
    Usual<KV_HapticTypeEvent> requestVibration;

    void StartVibration(HapticType);
    void Custom(HapticType type) { StartVibration(type); }
    void Light() { StartVibration(HapticType::LightImpact); }
    void Soft() { StartVibration(HapticType::SoftImpact); }
    void Medium() { StartVibration(HapticType::MediumImpact); }
    void Heavy() { StartVibration(HapticType::HeavyImpact); }
    void Success() { StartVibration(HapticType::Success); }
    void Failure() { StartVibration(HapticType::Failure); }
    void Rigid() { StartVibration(HapticType::RigidImpact); }
    void Selection() { StartVibration(HapticType::Selection); }
    void Warning() { StartVibration(HapticType::Warning); }

    // These ignore the player's switch.
    void StartLoop() { CustomLoop(loopInstensity, loopSharpness, loopDuration); }
    void CustomLoop(float intensity, float sharpness, float duration);
    void StopLoop();

    void Save();

    FIELDS(KV_VibrationManager, Component, showLogs, vibrationOn, loopInstensity, loopSharpness, loopDuration,
           onVibrationStatusChange, requestVibration)
    OPERATIONS(KV_VibrationManager, StartVibration, Custom, Light, Soft, Medium, Heavy, Success, Failure, Rigid, Selection,
               Warning, StartLoop, CustomLoop, StopLoop, Save)

protected:
    void OnEnable() override;
    void OnFirstFrame() override;
    void OnDisable() override { Listen(false); }

private:
    void Listen(bool isOn);
};

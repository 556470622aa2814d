#include "engine/view/camera/CameraBrain.h"
#include "engine/data/Registry.h"
#include "engine/object/Roster.h"
#include "engine/time/Time.h"
#include "engine/view/camera/Camera.h"

REGISTER(CameraBrain);

void CameraBrain::OnEnable() { Statics<Roster<CameraBrain>>().Enter(*this); }
void CameraBrain::OnDisable() {
    Statics<Roster<CameraBrain>>().Leave(*this);
    Cut();
}
void CameraBrain::Cut() { live = nullptr; isBlending = false; }

void CameraBrain::UpdateAll() {
    Statics<Roster<CameraBrain>>().Each([](CameraBrain& one) {
        if (!one.isManual) one.Update(one.ignoresTimeScale ? Time::UnscaledDelta() : Time::Delta());
    });
}
void CameraBrain::ManualUpdate() { Update(ignoresTimeScale ? Time::UnscaledDelta() : Time::Delta()); }

/// The virtual camera of the highest priority; of several the one that was enabled last.
static VirtualCamera* FindLive() {
    VirtualCamera* best = nullptr;
    for (VirtualCamera* one : Statics<Roster<VirtualCamera>>().GetAll())
        if (one && Lives::IsAlive(one->id) && (!best || one->priority >= best->priority)) best = one;
    return best;
}

/// A shot between two others. If the camera turns round on its way, it moves in an arc, so that figures between both places stay
/// in view.
static CameraShot MixShots(const CameraShot& from, const CameraShot& to, float share) {
    constexpr Vector3 ahead{0, 0, 1};
    constexpr float bow = 6.5f;  // metres
    Quaternion turn = glm::slerp(from.turn, to.turn, share);
    float turnsRound = (1 - glm::dot(from.turn * ahead, to.turn * ahead)) / 2;
    Vector3 at = glm::mix(from.at, to.at, share) - turn * ahead * (bow * turnsRound * turnsRound * 4 * share * (1 - share));
    return {at, turn, glm::mix(from.fieldOfView, to.fieldOfView, share)};
}

void CameraBrain::Update(float seconds) {
    VirtualCamera* next = FindLive();
    if (!next) return;
    if (next != live.Get()) {
        bool isFirst = !live.WasSet();
        live = next;
        before = shown;
        blended = 0;
        blendLength = isFirst || blend == CameraBlend::Cut ? 0 : blendSeconds;
        next->Settle();
        isBlending = blendLength > 0;
    }
    CameraShot wanted = next->Film(seconds);
    if (isBlending) {
        blended += seconds;
        float share = std::min(blended / blendLength, 1.f);
        isBlending = share < 1;
        shown = MixShots(before, wanted, blend == CameraBlend::Linear ? share : glm::smoothstep(0.f, 1.f, share));
    } else {
        shown = wanted;
    }
    GetObject().SetPosition(shown.at);
    GetObject().SetTurn(shown.turn);
    if (Camera* camera = Get<Camera>()) camera->fieldOfView = shown.fieldOfView;
}

#include "game/level/camera/VirtualCameraUtils.h"
#include "engine/data/Registry.h"
#include "engine/view/Screen.h"
#include "engine/view/camera/VirtualCamera.h"

REGISTER(VirtualCameraUtils);

static constexpr float zoomBackSeconds = 0.25f;

void VirtualCameraUtils::OnCreate() {
    virtualCamera = Get<VirtualCamera>();
    virtualCamera->noise = {};
    Statics<Screen>().onResize.Register(this, &VirtualCameraUtils::TakeLens);
    TakeLens();
    originalTrackedOffsetY = virtualCamera->trackedOffset.y;
}

void VirtualCameraUtils::TakeLens() {
    zoomField.Kill();
    originalFieldOfView = virtualCamera->fieldOfView;
}

void VirtualCameraUtils::ShakeCustom(float amplitude, float frequency, Vector3 pivot, float seconds) {
    auto& noise = virtualCamera->noise;
    noise.pivot = pivot;
    noise.frequency = frequency;
    shake.Kill();
    shakeFrom = noise.amplitude;
    shakeTo = amplitude;
    shake = Tween::Count(this, 0.f, 2.f, seconds, Clock::Scaled, [this](float way) { Sway(way); }).SetEase(Ease::Linear);
}

/// The shake swells while `way` goes from 0 to 1, and dies away until 2. One tween does both: the hero is hit often, and that must not
/// allocate memory.
void VirtualCameraUtils::Sway(float way) {
    float share = Evaluate(Ease::OutQuad, way > 1 ? way - 1 : way);
    virtualCamera->noise.amplitude = way > 1 ? shakeTo * (1 - share) : std::lerp(shakeFrom, shakeTo, share);
}

void VirtualCameraUtils::ZoomTo(float fieldOfView, float offsetY, float seconds) {
    zoomField.Kill();
    zoomOffset.Kill();
    zoomField = Tween::To(this, [this] { return virtualCamera->fieldOfView; },
                          [this](float now) { virtualCamera->fieldOfView = now; }, fieldOfView, seconds, Clock::Scaled);
    zoomOffset = Tween::To(this, [this] { return virtualCamera->trackedOffset.y; },
                           [this](float now) { virtualCamera->trackedOffset.y = now; }, offsetY, seconds, Clock::Scaled);
}

void VirtualCameraUtils::ZoomIn(float degrees, float offsetY, float seconds) { ZoomTo(originalFieldOfView - degrees, offsetY, seconds); }
void VirtualCameraUtils::ZoomOut(float seconds) { ZoomTo(originalFieldOfView, originalTrackedOffsetY, seconds); }

void VirtualCameraUtils::ZoomInOut(float degrees, float offsetY, float holdSeconds) {
    StopRoutine(zoomInOut);
    zoomInOut = StartRoutine(HoldZoom(degrees, offsetY, holdSeconds));
}

Routine VirtualCameraUtils::HoldZoom(float degrees, float offsetY, float holdSeconds) {
    ZoomIn(degrees, offsetY, zoomBackSeconds);
    co_await Seconds{zoomBackSeconds + holdSeconds};
    ZoomOut(zoomBackSeconds);
}

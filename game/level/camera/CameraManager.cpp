#include "game/level/camera/CameraManager.h"
#include "engine/data/Registry.h"
#include "engine/view/camera/Camera.h"
#include "engine/view/camera/CameraBrain.h"
#include "engine/view/camera/VirtualCamera.h"
#include "engine/view/surroundings/Surroundings.h"
#include "game/core/RunBoard.h"
#include "game/level/BattleBoard.h"
#include "game/level/camera/VirtualCameraUtils.h"
#include "game/level/GameSpeed.h"

REGISTER(CameraManager);
REGISTER_AS(SharedEvent<ZoomInConfig>, ZoomInConfigEvent);
REGISTER_AS(SharedEvent<ZoomInOutConfig>, ZoomInOutConfigEvent);

static constexpr float zoomSeconds = 0.25f;

void CameraManager::OnFirstFrame() {
    TheBattle().liveCamera->SetValue(lastCamera);
    TheBattle().changeCamera->Register(this, &CameraManager::ChangeCamera);
    TheBattle().shakeCamera->Register(this, &CameraManager::Shake);
    if (zoomIn) zoomIn->Register(this, &CameraManager::ZoomIn);
    if (zoomInOut) zoomInOut->Register(this, &CameraManager::ZoomInOut);
    if (zoomOut) zoomOut->Register(this, &CameraManager::ZoomOut);
    TheRun().afterLoadingLevel->Register(this, [this] { brain->Cut(); });
    TheBattle().alliesSection->onChange.Register(this, &CameraManager::ShowLayers);
    ShowLayers(TheBattle().alliesSection->GetValue());
    TheBattle().battleSpeed->Register(this, &CameraManager::SetBlendTime);
    TheBattle().finalBoss->onChange.Register(this, &CameraManager::PresentBoss);
    TheBattle().protagonist->onChange.Register(this, &CameraManager::FilmHero);
    FilmHero();
}

VirtualCamera* CameraManager::Find(GameCameras name) const {
    auto* camera = cameras.Find(name);
    return camera ? camera->Get() : nullptr;
}
void CameraManager::SetPriority(GameCameras name, int priority) {
    if (auto* camera = Find(name)) camera->SetPriority(priority);
}

void CameraManager::ChangeCamera(GameCameras to) {
    if (to == GameCameras::Dead || to == GameCameras::Win || to == GameCameras::Playing) EndPresentation();  // the fight is over, or begins anew
    if (to == lastCamera) return;
    TheBattle().liveCamera->SetValue(to);
    // in the allies section the battle is paused, so the cameras are updated by hand
    brain->ignoresTimeScale = brain->isManual = to == GameCameras::AlliesSection;
    ShowLayers(to == GameCameras::AlliesSection);
    Surroundings::Get().clearing = to == GameCameras::Win ? 6 : 0;  // flies round the party, where billboards would stand in its way
    SetPriority(lastCamera, 0);
    SetPriority(to, 10);
    lastCamera = to;
    if (to == GameCameras::Playing) FilmHero();
}

/// Lets the boss's camera follow the hero as long as there is no boss.
void CameraManager::FilmHero() {
    auto* camera = Find(GameCameras::Boss);
    auto hero = TheBattle().protagonist->GetValue();
    if (camera && hero) camera->follow = camera->lookAt = hero;
}

void CameraManager::OnFrame() {
    ClearStage();  // before the camera may change: the brain only begins to blend afterwards
    if (lastCamera == GameCameras::AlliesSection) brain->ManualUpdate();
    UpdateFinalCamera();
    TheBattle().blendingCamera->SetValue(brain->IsBlending());
}

/// Hides whoever is near to the camera while it films a boss and glides back: drones and dogs run ahead, into the picture.
void CameraManager::ClearStage() const {
    float& stage = Surroundings::Get().stage;
    if (lastCamera == GameCameras::Boss) stage = 7;
    else if (!brain->IsBlending()) stage = 0;
}

// ---- the boss

void CameraManager::PresentBoss(const Ref<SceneObject>& boss) {
    TheBattle().inBossPresentation->SetValue(true);
    if (auto* camera = Find(GameCameras::Boss); camera && boss) camera->follow = camera->lookAt = boss;
    contChangeCamera = 0;
    changingCamera = true;
    changedToBoss = false;
}

/// Goes through the moments of a boss's presentation. It waits while the player is in the allies section.
void CameraManager::UpdateFinalCamera() {
    if (!changingCamera || lastCamera == GameCameras::AlliesSection) return;
    contChangeCamera += BattleDelta();
    if (contChangeCamera >= 0.15f && !std::exchange(changedToBoss, true)) ChangeCamera(GameCameras::Boss);
    if (contChangeCamera < 3) return;
    EndPresentation();
    ChangeCamera(GameCameras::Central);
}

void CameraManager::EndPresentation() {
    changingCamera = false;
    TheBattle().inBossPresentation->SetValue(false);
}

// ---- what others ask for

void CameraManager::SetBlendTime(float speed) {
    brain->SetBlend(CameraBlend::EaseInOut, speed > 0 ? std::min(defaultBlendTime / speed, 0.3f) : 0.3f);
}

/// Shows everything in full colours there, even in a grey place, because allies are told apart by their colours.
void CameraManager::ShowLayers(bool inAlliesSection) {
    Surroundings::Get().leastColour = inAlliesSection ? 1 : 0;
    if (auto* eye = brain->Get<Camera>()) eye->SetCulling(inAlliesSection ? alliesSectionCulling : normalCulling);  // the main one may still be the camp's
}

/// The utils of the camera that films, or those of the main one if it has none.
VirtualCameraUtils& CameraManager::Hand() const {
    auto* camera = Find(lastCamera);
    auto* own = camera ? camera->Get<VirtualCameraUtils>() : nullptr;
    return own ? *own : *virtualCameraUtils;
}

void CameraManager::Shake(ShakeCameraType type) {
    if (type == ShakeCameraType::Hard) Hand().ShakeHard();
    else if (type == ShakeCameraType::Warn) Hand().ShakeWarn();
    else Hand().ShakeLight();
}

void CameraManager::ZoomIn(const ZoomInConfig& zoom) { virtualCameraUtils->ZoomIn(zoom.Zoom, zoom.OffsetViewY, zoomSeconds); }
void CameraManager::ZoomInOut(const ZoomInOutConfig& zoom) {
    Hand().ZoomInOut(zoom.Zoom, zoom.OffsetViewY, zoom.ZoomDuration);
}
void CameraManager::ZoomOut() { virtualCameraUtils->ZoomOut(zoomSeconds); }

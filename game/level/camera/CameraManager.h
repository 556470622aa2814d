// Chooses which of the battle's cameras films: the one that other classes ask for by TheBattle().changeCamera, or the boss's for three
// seconds when a boss appears. A shake or a short zoom (ZoomInOut) moves the camera that films, a lasting zoom the main one.
#pragma once
#include "engine/physics/LayerMask.h"
#include "game/level/LevelShared.h"

class CameraBrain;
class VirtualCamera;
class VirtualCameraUtils;

struct ZoomInConfig {
    float Zoom = 0;         // degrees that the field of view loses
    float OffsetViewY = 0;  // metres by which the camera looks higher
    FIELDS(ZoomInConfig, NoBase, Zoom, OffsetViewY)
};
struct ZoomInOutConfig {
    float Zoom = 0, OffsetViewY = 0;
    float ZoomDuration = 1;  // seconds
    FIELDS(ZoomInOutConfig, NoBase, Zoom, OffsetViewY, ZoomDuration)
};
using ZoomInConfigEvent = SharedEvent<ZoomInConfig>;
using ZoomInOutConfigEvent = SharedEvent<ZoomInOutConfig>;

class CameraManager : public Component {
public:
    float defaultBlendTime = 0.6f;  // at a battle speed of 1
    Needed<VirtualCameraUtils> virtualCameraUtils;
    Needed<CameraBrain> brain;
    OrderedMap<GameCameras, Ref<VirtualCamera>> cameras;
    LayerMask normalCulling, alliesSectionCulling;  // what the real camera shows outside and inside the allies section

    Usual<ZoomInConfigEvent> zoomIn;
    Usual<ZoomInOutConfigEvent> zoomInOut;
    Usual<SharedVoidEvent> zoomOut;

    void EndPresentation();
    void UpdateFinalCamera();  // the next moment of a boss's presentation

    FIELDS(CameraManager, Component, defaultBlendTime, virtualCameraUtils, brain, cameras, normalCulling, alliesSectionCulling,
           zoomIn, zoomInOut, zoomOut)

protected:
    void OnFirstFrame() override;
    void OnFrame() override;

private:
    void ChangeCamera(GameCameras);
    void PresentBoss(const Ref<SceneObject>&);
    void FilmHero();
    void ClearStage() const;
    void SetBlendTime(float speed);
    void ShowLayers(bool inAlliesSection);
    void Shake(ShakeCameraType);
    void ZoomIn(const ZoomInConfig&);
    void ZoomInOut(const ZoomInOutConfig&);
    void ZoomOut();
    void SetPriority(GameCameras, int);
    VirtualCamera* Find(GameCameras) const;
    VirtualCameraUtils& Hand() const;

    GameCameras lastCamera = GameCameras::Playing;
    float contChangeCamera = 0;  // battle seconds since the boss appeared
    bool changingCamera = false, changedToBoss = false;
};

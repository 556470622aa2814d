// Shows the arc that a shot would fly, with dots along it. Needs a LineEffect beside it.
#pragma once
#include "engine/object/Component.h"
#include "engine/shared/SharedVariable.h"

class Template;

class Trajectory : public Component {
public:
    int resolution = 10;  // pieces of the arc
    float speed = 10, angle = 30;  // degrees
    bool isTrajectoryVisible = false;
    Ref<SharedFloat> deltaTransparencyTrajectory, maxTransparencyTrajectory, dotRadiusTrajectory;
    std::vector<Ref<SceneObject>> dotsGO;
    Ref<Template> dotTemplate;

    void RenderArc(float speed, float degrees, int pieces);
    /// How far a shot flies that starts so high above the ground.
    static float TrajectoryDistance(float speed, float radians, float gravity, float height);
    void HideTrajectory();
    void ShowTrajectory();
    Vector3 GetLaunchVelocity() const;

    FIELDS(Trajectory, Component, resolution, speed, angle, isTrajectoryVisible, deltaTransparencyTrajectory, maxTransparencyTrajectory,
           dotRadiusTrajectory, dotsGO, dotTemplate)
    OPERATIONS(Trajectory, RenderArc, HideTrajectory, ShowTrajectory)

protected:
    void OnFrame() override;

private:
    void PlaceDot(std::size_t index, Vector3 at, float opacity);
};

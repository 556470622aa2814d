// Shows the arc that a shot would fly. Needs a LineEffect beside it.
#pragma once
#include "engine/object/Component.h"

class Trajectory : public Component {
public:
    int resolution = 10;  // pieces of the arc
    float speed = 10, angle = 30;  // degrees
    bool isTrajectoryVisible = false;

    void RenderArc(float speed, float degrees, int pieces);
    /// How far a shot flies that starts so high above the ground.
    static float TrajectoryDistance(float speed, float radians, float gravity, float height);
    void HideTrajectory();
    void ShowTrajectory();
    Vector3 GetLaunchVelocity() const;

    FIELDS(Trajectory, Component, resolution, speed, angle, isTrajectoryVisible)
    OPERATIONS(Trajectory, RenderArc, HideTrajectory, ShowTrajectory)

protected:
    void OnFrame() override;
};

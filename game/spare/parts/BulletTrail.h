// The trail of a shot: flies to the target at the battle's speed, and creates an effect where it arrives.
#pragma once
#include "engine/object/Component.h"

class GameSpeed;
class Template;

class BulletTrail : public Component {
public:
    float speed = 40;  // units a second
    Vector3 targetOffset{0, 1.2f, 0};
    float arriveThreshold = 0.05f;
    float maxLifetime = 2;  // seconds of the battle, from its creation
    Ref<Template> onArriveVfx;

    /// Without a target, the trail stays near its place until SetTargetPosition().
    void Init(const Ref<SceneObject>& target, const Ref<GameSpeed>&);
    void SetTargetPosition(Vector3);
    void CleanupAndDie() { GetObject().SetActive(false); }

    FIELDS(BulletTrail, Component, speed, targetOffset, arriveThreshold, maxLifetime, onArriveVfx)
    OPERATIONS(BulletTrail, CleanupAndDie)

protected:
    void OnFrame() override;

private:
    void MoveTowards(Vector3 destination, float distance);

    Ref<SceneObject> target;
    Vector3 targetPosition{0};
    float life = 0;
    Ref<GameSpeed> gameSpeed;
};

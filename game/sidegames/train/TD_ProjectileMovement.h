// A bullet of the train's gun: it flies until it hits a zombie or its lifeTime is over.
#pragma once
#include "engine/object/Component.h"

class TD_SpawnManager;

class TD_ProjectileMovement : public Component {
public:
    float lifeTime = 3, speed = 20, radiusCollision = 0.3f;

    void Configure(const TD_SpawnManager&, float damage);
    FIELDS(TD_ProjectileMovement, Component, lifeTime, speed, radiusCollision)

protected:
    void OnFrame() override;

private:
    Ref<const TD_SpawnManager> horde;
    float damage = 0, contLife = 0;
};

// A thrown weapon: it flies out, comes back, and hits each enemy once on either way.
#pragma once
#include "engine/object/Component.h"
#include "game/hero/weapons/BulletData.h"

class ThrownBlade : public Component {
public:
    float radius = 0.8f;
    float spin = 900;  // degrees in a battle second

    void Configure(const BulletData&, Vector3 out, Vector3 home);
    bool IsBack() const { return isBack; }

    FIELDS(ThrownBlade, Component, radius, spin)

protected:
    void OnCreate() override { hit.reserve(32); }
    void OnEnable() override { isBack = initialized = false; }
    void OnDisable() override { isBack = true; }  // its pool may take it away in flight: then its weapon must not wait for it
    void OnFrame() override;

private:
    BulletData data;
    Vector3 out{0}, home{0};
    std::vector<Ref<SceneObject>> hit;
    bool initialized = false, going = true, isBack = false;
};

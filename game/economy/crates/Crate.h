// The crate on the road. It falls from the sky, the hero finds it by TheBattle().crateOnRoad and kicks it open, and its content
// flies out. The CrateManager decides when it falls, and pays the player.
#pragma once
#include "engine/data/Template.h"
#include "engine/shared/SharedEvent.h"
#include "engine/shared/SharedVariable.h"
#include <functional>

class Crate : public Component {
public:
    Ref<SceneObject> idleEffect, openEffect;
    float fallHeight = 14, fallSeconds = 0.7f;
    float secondsToKick = 0.3f;  // from Open() until the hero's foot hits the crate

    bool Spawned() const { return spawned; }
    bool Collected() const { return collected; }
    void SetUp(std::function<void(Vector3 position)> collected) { collect = std::move(collected); }
    void Show(const Template&, Vector3 position);
    void Hide();
    void Open();

    FIELDS(Crate, Component, idleEffect, openEffect, fallHeight, fallSeconds, secondsToKick)

protected:
    void OnCreate() override;

private:
    struct Model {
        const Template* made = nullptr;
        Ref<SceneObject> object;
    };
    SceneObject& GetModel(const Template&);
    void BurstOpen();
    void TakeThings();
    std::span<const std::shared_ptr<SceneObject>> Things() const;

    std::function<void(Vector3)> collect;
    std::vector<Model> crates;  // each look that has been shown, made once and reused
    Ref<SceneObject> model;
    bool spawned = false, collected = false;
};

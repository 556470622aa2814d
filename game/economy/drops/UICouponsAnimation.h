// A chest that opens and lets coupons out, together worth the amount that was asked for. Some quests end with it.
#pragma once
#include "engine/object/Component.h"
#include "engine/shared/SharedEvent.h"

class KV_Sequence;
class Skeleton;

class UICouponsAnimation : public Component {
public:
    Needed<SceneObject> content, spawnPosition;
    int amountSpawnedCoupons = 1;
    float timeToSpawn = 0.5f;  // seconds from the opening to the coupons
    Ref<Skeleton> skeletalFeedback;
    Needed<KV_Sequence> showAnimation, hideAnimation;  // they call OnShow and EndAnimation
    Usual<SharedIntEvent> showCoupons;

    void Play(int coupons = 0);
    void OnShow();
    void SpawnCoupons();
    void EndAnimation();
    void Show();
    void Hide();
    bool Playing() const { return playing; }

    FIELDS(UICouponsAnimation, Component, content, spawnPosition, amountSpawnedCoupons, timeToSpawn, skeletalFeedback, showAnimation, hideAnimation,
           showCoupons)
    OPERATIONS(UICouponsAnimation, Play, OnShow, SpawnCoupons, EndAnimation, Show, Hide)

protected:
    void OnFirstFrame() override;

private:
    bool playing = false;
};

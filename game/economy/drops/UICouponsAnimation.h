// The chest that opens and lets coupons fly to the wallet, with which some quests end. It also pays the coupons.
#pragma once
#include "engine/object/Component.h"
#include "engine/shared/SharedEvent.h"

class KV_Sequence;
class Skeleton;

class UICouponsAnimation : public Component {
public:
    Needed<SceneObject> content, spawnPosition;
    int amountSpawnedCoupons = 1;  // number of drops that fly to the wallet
    float timeToSpawn = 0.5f;  // seconds from the opening until the coupons fly out
    Ref<Skeleton> skeletalFeedback;
    Needed<KV_Sequence> showAnimation, hideAnimation;  // their last steps call OnShow and EndAnimation
    Usual<SharedIntEvent> showCoupons;

    void Play(int coupons = 0);  // pays so many; 0: they were paid already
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

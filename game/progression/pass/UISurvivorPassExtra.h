// The last row of the season pass's page: the extra reward for each level beyond the last.
#pragma once
#include "engine/object/Component.h"

class KV_SkeletalButton;
class Label;
class Picture;
class SurvivorPassManager;

class UISurvivorPassExtra : public Component {
public:
    Usual<SurvivorPassManager> survivorPassManager{"SurvivorPass"};
    Needed<Picture> icon, progressBar;
    Needed<Label> amount, nextLevel;
    Needed<Label> about;  // says from which level on it is paid
    Needed<KV_SkeletalButton> claimButton;

    FIELDS(UISurvivorPassExtra, Component, survivorPassManager, icon, progressBar, amount, nextLevel, about, claimButton)

protected:
    void OnCreate() override;

private:
    void Redraw();
    void CollectExtraReward();
};

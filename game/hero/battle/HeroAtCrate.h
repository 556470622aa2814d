// The hero stops at a crate on the road, kicks it open, and runs on once the player has seen what was in it.
#pragma once
#include "engine/object/Component.h"

class AnimatorController;
class KV_SoundSet;
class PlayerController;

class HeroAtCrate : public Component {
public:
    Needed<PlayerController> player;
    Ref<AnimatorController> baseCharacterController;  // his movements meanwhile
    Ref<KV_SoundSet> kickSound;

    bool IsThere() const;
    void Open();

    FIELDS(HeroAtCrate, Component, player, baseCharacterController, kickSound)

protected:
    void OnFirstFrame() override;

private:
    void OnEndCrate();
};

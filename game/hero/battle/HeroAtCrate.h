// The hero stops at a crate on the road, kicks it open, and runs on once the player has seen what was in it.
#pragma once
#include "engine/object/Component.h"
#include "engine/shared/SharedEvent.h"
#include "engine/shared/SharedVariable.h"

class AnimatorController;
class KV_SoundSet;
class PlayerController;

class HeroAtCrate : public Component {
public:
    Needed<PlayerController> player;
    Ref<AnimatorController> baseCharacterController;  // how he moves meanwhile
    Ref<KV_SoundSet> kickSound;
    Usual<SharedSceneObject> crateObject{"CrateOnRoad"};
    Usual<SharedVoidEvent> openChest{"OpenCrate"}, onEndCrate;

    bool IsThere() const;
    void Open();

    FIELDS(HeroAtCrate, Component, player, baseCharacterController, kickSound, crateObject, openChest, onEndCrate)

protected:
    void OnFirstFrame() override;

private:
    void OnEndCrate();
};

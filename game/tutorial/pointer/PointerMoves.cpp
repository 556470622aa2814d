// The scripted player taps where the hand points.
#include "engine/object/World.h"
#include "game/core/autoplay/PlayerMove.h"
#include "game/tutorial/pointer/TutorialPointer.h"

static bool FollowHand(Hand& hand) {
    auto* pointer = TheWorld().Find<TutorialPointer>();
    Ref<SceneObject> target = pointer ? pointer->GetTarget() : nullptr;
    return target && hand.Tap(*target);
}

static const PlayerMove followHand("follows the pointing hand", 1, FollowHand);

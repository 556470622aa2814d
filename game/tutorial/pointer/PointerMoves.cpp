// The scripted player taps where the hand points. When it leads him to the same section once more, he has just been there.
#include "engine/object/World.h"
#include "engine/time/Time.h"
#include "game/core/autoplay/PlayerMove.h"
#include "game/tutorial/pointer/TutorialPointer.h"
#include "game/ui/tabs/TabButton.h"

struct FollowedHand {
    Ref<SceneObject> section;
    double at = 0;
};

static bool FollowHand(Hand& hand) {
    constexpr double forgets = 90;  // seconds
    auto* pointer = TheWorld().Find<TutorialPointer>();
    Ref<SceneObject> target = pointer ? pointer->GetTarget() : nullptr;
    if (!target || !target->Get<TabButton>()) return target && hand.Tap(*target);
    auto& followed = Statics<FollowedHand>();
    if ((followed.section == target && Time::Unscaled() - followed.at < forgets) || !hand.Tap(*target)) return false;
    followed = {target, Time::Unscaled()};
    return true;
}

static const PlayerMove followHand("follows the pointing hand", 1, FollowHand);

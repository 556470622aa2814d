// Moves of the scripted player: he taps where the hand points, and taps a tutorial's text away. Outside of tutorials he doesn't
// follow the hand into a section where he has just been.
#include "engine/object/World.h"
#include "engine/time/Time.h"
#include "engine/ui/Element.h"
#include "game/core/autoplay/PlayerMove.h"
#include "game/level/BattleBoard.h"
#include "game/tutorial/pointer/TutorialPointer.h"
#include "game/tutorial/screen/TutorialPanel.h"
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
    bool wasThere = followed.section == target && Time::Unscaled() - followed.at < forgets;
    if ((wasThere && !TheBattle().inTutorial->GetValue()) || !hand.Tap(*target)) return false;
    followed = {target, Time::Unscaled()};
    return true;
}
static const PlayerMove followHand("follows the pointing hand", 1, FollowHand);

static bool ReadHint(Hand& hand) {
    auto* voice = TheWorld().Find<TutorialPanel>();
    if (!voice || !voice->IsShown() || !voice->tapToContinue->IsActive()) return false;
    hand.TapAt(voice->panelRect->GetMiddle());
    return true;
}
static const PlayerMove readHint("taps when he has read a hint", 3, ReadHint);

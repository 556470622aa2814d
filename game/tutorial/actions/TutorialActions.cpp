/*
 * Carries out the actions of tutorial steps. Each DoAction ignores its arguments and works from
 * the action's fields alone. The camera and the challenge's look are changed by raising a shared
 * event, so the effect is up to its listeners, while currency and pulses are handled here
 * directly.
 */
#include "game/tutorial/actions/TutorialActions.h"
#include "engine/data/Registry.h"
#include "engine/time/Tween.h"
#include "game/camp/CampBoard.h"
#include "game/core/economy/KV_Currency.h"
#include "game/facade/GameBoxHelper.h"
#include "game/tutorial/TutorialBoard.h"
#include "game/tutorial/data/TutorialSet.h"
#include "game/tutorial/data/TutorialStep.h"
#include "game/tutorial/TutorialReference.h"
#include "game/ui/tabs/SubtabButton.h"

REGISTER(ActionCampSectionCamera);
REGISTER(ActionGiveCurrency);
REGISTER(ActionGiveCurrencyIfNecessary);
REGISTER(ActionPulseObjects);
REGISTER_AS(SharedEvent<ChallengeType>, ChallengeTypeEvent);
REGISTER(ActionSetVisualUnlockChallenge);

void ActionCampSectionCamera::DoAction(int, const std::string&) { TheCamp().setCampCamera->Raise(targetPosition); }

void ActionGiveCurrency::DoAction(int, const std::string&) {
    GameBoxHelper::GetCurrency(Currency)->EarnInDrops(Amount, DropAmount, referencePosition->GetPosition());
    GameBoxHelper::SendInfoEarn(Currency, Amount, "tutorial", "", "reward");
}

void ActionGiveCurrencyIfNecessary::DoAction(int, const std::string&) {
    auto wallet = GameBoxHelper::GetCurrency(Currency);
    // Tops the wallet up to the amount and never takes anything away: with 100 necessary, a wallet
    // of 70 earns 30, and one of 120 lacks -20 and stays as it is.
    if (double lacks = AmountNecessary - wallet->Value(); lacks > 0) wallet->Earn(lacks);
}

void ActionPulseObjects::DoAction(int, const std::string&) {
    auto pulseAll = [this](const TutorialReference& list) { for (int i = 0; i < list.Length(); ++i) Pulse(list, i); };
    // The first choice that applies wins: with Array set, Reference, PulseAll and ListToPulse are
    // ignored, and with PulseAll set, ListToPulse is.
    if (Array) for (auto& each : References) pulseAll(*each);
    else if (PulseAll) pulseAll(*Reference);
    else for (int index : ListToPulse) Pulse(*Reference, index);
}

void ActionPulseObjects::Pulse(const TutorialReference& of, int index) const {
    Ref<SceneObject> object = of.GetObject(index);
    // An index without an object is skipped, and the other objects still pulse.
    if (!object) return;
    Tween::CompleteAll(&*object);  // a pulse on top of another one would leave the object larger
    Tween::PunchScale(*object, Punch, float(Duration), Clock::Real);
}

void ActionSetVisualUnlockChallenge::DoAction(int, const std::string&) { TheTutorial().setChallengeVisualUnlocked->Raise(challenge); }

/*
 * Decides when tutorial conditions hold, by asking shared variables, events, the screen, a save or
 * other conditions. Watched and latched kinds hook up through Listen(), which gets true to begin
 * and false to end. The delay and the group do their own starting and stopping, and both finish
 * through Complete(), which stops the condition before it tells the listeners.
 */
#include "game/tutorial/conditions/GenericConditions.h"
#include "engine/data/Registry.h"
#include "game/save/KV_SaveGroup.h"
#include "game/tutorial/TutorialReference.h"
#include "game/tutorial/screen/TutorialScreen.h"
#include "game/ui/tabs/TabData.h"
#include "game/ui/toasts/WhatFor.h"
#include "game/ui/windows/LevelBreak.h"

REGISTER(ConditionEvent);
REGISTER(ConditionBool);
REGISTER(ConditionLevelPassed);
REGISTER(ConditionGameState);
REGISTER(ConditionIsTabOpened);
REGISTER(ConditionWaitDelay);
REGISTER(ConditionWasRead);
REGISTER(ConditionSilence);
REGISTER(ConditionFreeRoad);
REGISTER(Conditions);
REGISTER(ConditionInReach);
REGISTER(ConditionSaved);

void ConditionEvent::Listen(bool isOn) {
    Handler<> heard(this, &ConditionEvent::OnHeard);
    isOn ? Event->RegisterPlain(heard) : Event->UnregisterPlain(heard);
}

bool ConditionIsTabOpened::IsConditionCompleted() const { return tab->IsOpen() == open; }
// Listens just to the event that can make the condition true: with open = false that is OnClose.
void ConditionIsTabOpened::Listen(bool isOn) { Hear(open ? tab->OnOpen : tab->OnClose, isOn); }

// The reset kills a delay that is still running, so a restart counts from zero. With a Delay of 0
// or less the condition completes inside this call, so whoever waits must have registered with
// onCompleteCondition before.
void ConditionWaitDelay::StartCondition() {
    ResetCondition();
    if (Delay <= 0) return EndDelay();
    delay = After(this, Delay, UnscaledTime ? Clock::Real : Clock::Scaled, [this] { EndDelay(); });
}

static Ref<TutorialScreen> FindScreen() { return TutorialScreen::HasInstance() ? TutorialScreen::Instance() : nullptr; }
// Without a screen there is nothing to read, which counts as read.
bool ConditionWasRead::IsConditionCompleted() const {
    auto screen = FindScreen();
    return !screen || screen->WasRead();
}
// The time must be exceeded: with seconds = 20, exactly 20 seconds of silence don't suffice yet.
// Without a screen only WhatFor counts.
bool ConditionSilence::IsConditionCompleted() const {
    auto screen = FindScreen();
    return !WhatFor::IsBeingRead() && (!screen || screen->GetSecondsSilent() > seconds);
}
bool ConditionFreeRoad::IsConditionCompleted() const { return TheRun().IsPlaying() && WhereIsHe() == Place::Road && LevelBreak::IsQuiet(); }

// An empty list holds with And and never holds with Or.
bool Conditions::IsConditionCompleted() const {
    return AllOrAny(Operator, TutorialConditions, [](auto& each) { return each->IsConditionCompleted(); });
}

// Registers with all conditions before it starts the first, since one may complete while it is
// being started, such as a delay of 0. In a single loop, an Or completed by its first condition
// would go on to register with the later ones and could complete a second time.
void Conditions::StartCondition() {
    for (auto& each : TutorialConditions) each->onCompleteCondition.Register(this, &Conditions::OnAnyConditionComplete);
    for (auto& each : TutorialConditions) each->StartCondition();
}

void Conditions::StopCondition() {
    for (auto& each : TutorialConditions) each->onCompleteCondition.Unregister(this, &Conditions::OnAnyConditionComplete);
}

void Conditions::ResetCondition() {
    for (auto& each : TutorialConditions) each->ResetCondition();
}

bool ConditionInReach::IsConditionCompleted() const {
    if (!canBeHidden) return reference->IsInReach(index);
    Ref<SceneObject> object = reference->GetObject(index);
    return object && object->IsActive();
}
// A key that was never saved reads as 0, so the condition doesn't hold.
bool ConditionSaved::IsConditionCompleted() const { return save->Get(key, 0) > 0; }

#include "game/tutorial/conditions/GenericConditions.h"
#include "engine/data/Registry.h"
#include "game/save/KV_SaveGroup.h"
#include "game/tutorial/TutorialBoard.h"
#include "game/tutorial/data/TutorialSet.h"
#include "game/tutorial/data/TutorialStep.h"
#include "game/tutorial/TutorialReference.h"
#include "game/tutorial/screen/TutorialScreen.h"
#include "game/ui/tabs/TabData.h"

REGISTER(ConditionEvent);
REGISTER(ConditionBool);
REGISTER(ConditionInt);
REGISTER(ConditionLevelPassed);
REGISTER(ConditionGameState);
REGISTER(ConditionIsTabOpened);
REGISTER(ConditionOnOpenTab);
REGISTER(ConditionWaitDelay);
REGISTER(ConditionWasRead);
REGISTER(ConditionSilence);
REGISTER(Conditions);
REGISTER(ConditionTutorialsCompleted);
REGISTER(ConditionStepsTutorialCompleted);
REGISTER(ConditionInReach);
REGISTER(ConditionSaved);

template <class List, class Holds>
static bool AllOrAny(ConditionOperator which, const List& list, Holds holds) {
    return which == ConditionOperator::And ? std::ranges::all_of(list, holds) : std::ranges::any_of(list, holds);
}

void ConditionEvent::Listen(bool isOn) {
    Handler<> heard(this, &ConditionEvent::OnHeard);
    isOn ? Event->RegisterPlain(heard) : Event->UnregisterPlain(heard);
}

bool ConditionIsTabOpened::IsConditionCompleted() const { return tab->IsOpen() == open; }
void ConditionIsTabOpened::Listen(bool isOn) { Hear(open ? tab->OnOpen : tab->OnClose, isOn); }

bool ConditionOnOpenTab::IsConditionCompleted() const { return LatchedCondition::IsConditionCompleted() || tab->IsOpen() == open; }
void ConditionOnOpenTab::Listen(bool isOn) { Hear(open ? tab->OnOpen : tab->OnClose, isOn); }

void ConditionWaitDelay::StartCondition() {
    ResetCondition();
    if (Delay <= 0) return EndDelay();
    delay = After(this, Delay, UnscaledTime ? Clock::Real : Clock::Scaled, [this] { EndDelay(); });
}

static Ref<TutorialScreen> FindScreen() { return TutorialScreen::HasInstance() ? TutorialScreen::Instance() : nullptr; }
bool ConditionWasRead::IsConditionCompleted() const {
    auto screen = FindScreen();
    return !screen || screen->WasRead();
}
bool ConditionSilence::IsConditionCompleted() const {
    auto screen = FindScreen();
    return !screen || screen->GetSecondsSilent() > seconds;
}

bool Conditions::IsConditionCompleted() const {
    return AllOrAny(Operator, TutorialConditions, [](auto& each) { return each->IsConditionCompleted(); });
}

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

bool ConditionTutorialsCompleted::IsConditionCompleted() const {
    return AllOrAny(Operator, Tutorials, [](auto& set) { return TheTutorial().completedTutorials->Contains(set->TutorialName); });
}

bool ConditionStepsTutorialCompleted::IsConditionCompleted() const {
    if (TheTutorial().completedTutorials->Contains(Tutorial->TutorialName)) return true;
    auto done = tutorialSave->Get("TUTORIAL_SAVE_COMPLETED_STEPS_TUTORIAL_" + Tutorial->TutorialName, std::vector<int>());
    return AllOrAny(Operator, Steps, [&](auto& step) { return std::ranges::count(done, Tutorial->GetIndex(step)) > 0; });
}

void ConditionStepsTutorialCompleted::Listen(bool isOn) {
    Hear(TheTutorial().completedTutorials->onAdd, isOn);
    Hear(Tutorial->OnCompleteStep, isOn);
}

bool ConditionInReach::IsConditionCompleted() const {
    if (!canBeHidden) return reference->IsInReach(index);
    Ref<SceneObject> object = reference->GetObject(index);
    return object && object->IsActive();
}
bool ConditionSaved::IsConditionCompleted() const { return save->Get(key, 0) > 0; }

/*
 * Follows the steps of all tutorial packs and of the SubTutorialManagers found on the first frame,
 * and raises the events of TutorialInfoTrackSO. OnClick keeps the last button and the screen open
 * at that moment. When a step ends, EndStep compares that button with the object the step pointed
 * at, and reports a click and a change of screen if they match.
 */
#include "game/analytics/tracking/TutorialStepTracker.h"
#include "engine/data/Content.h"
#include "engine/data/Registry.h"
#include "engine/object/World.h"
#include "engine/ui/Answers.h"
#include "engine/ui/Button.h"
#include "game/analytics/tracking/TutorialInfoTrackSO.h"
#include "game/core/library/Utility.h"
#include "game/tutorial/data/TutorialPack.h"
#include "game/tutorial/data/TutorialSet.h"
#include "game/tutorial/data/TutorialStep.h"
#include "game/tutorial/manager/SubTutorialManager.h"
#include "game/tutorial/TutorialReference.h"
#include "game/ui/tabs/TabData.h"

REGISTER(TutorialStepTracker);

/// The name of the open tab, such as "allies_tab", or "main" for the battle.
static std::string GetScreen() {
    for (auto* tab : Statics<Content>().All<TabData>())
        if (tab->IsOpen() && tab->Subtabs.empty()) return Utility::ToSnakeCase(tab->name);
    return "main";
}

void TutorialStepTracker::OnFirstFrame() {
    auto follow = [this](auto& tutorials) {
        tutorials.OnStartStep.Register(this, &TutorialStepTracker::StartStep);
        tutorials.OnEndStep.Register(this, &TutorialStepTracker::EndStep);
    };
    for (auto* pack : Statics<Content>().All<TutorialPack>()) follow(*pack);
    for (auto* feature : TheWorld().FindAll<SubTutorialManager>()) follow(*feature);
    Statics<Answers>().onClick.Register(this, &TutorialStepTracker::OnClick);
}

void TutorialStepTracker::OnClick(const Button& button) {
    clicked = &button.GetObject();
    // Kept now, because TellClick later compares it with the screen open at the end of the step.
    screen = GetScreen();
}

void TutorialStepTracker::TellAction(const char* what, const TutorialSet& tutorial, const Ref<TutorialStep>& step) {
    // TrackName goes before the step's own name, which serves when TrackName is empty.
    std::string name = step->TrackName.empty() ? step->name : step->TrackName;
    info->OnTutorialAction.Raise({Utility::ToSnakeCase(tutorial.TutorialName), what, Utility::ToSnakeCase(name), tutorial.GetIndex(step)});
}

void TutorialStepTracker::TellClick(const std::string& button) {
    info->OnTutorialClickInfo.Raise({button, screen});
    std::string now = GetScreen();
    if (now == screen) return;
    // Exit comes before show. A click that leads from "main" to "allies_tab" exits "main", then
    // shows "allies_tab" with "main" as the previous screen.
    info->OnTutorialScreenExit.Raise({screen});
    info->OnTutorialScreenShow.Raise({now, button, screen});
}

void TutorialStepTracker::StartStep(const std::string&, const Ref<TutorialSet>& tutorial, const Ref<TutorialStep>& step) {
    // Forgets the button, so that a click made during an earlier step can't count for this one.
    clicked = nullptr;
    TellAction("reached", *tutorial, step);
}

void TutorialStepTracker::EndStep(const std::string&, const Ref<TutorialSet>& tutorial, const Ref<TutorialStep>& step) {
    auto& pointed = step->PointerConfiguration;
    // Stays null for a step without a pointer or a target, which then ends without a reported
    // click.
    Ref<SceneObject> target = step->Pointer && pointed.Target1 ? pointed.Target1->GetObject(pointed.index1) : nullptr;
    // Checked both ways, since the pointer may aim at a part of the button or at something that
    // holds it.
    bool wasClicked = target && clicked && (clicked->IsWithin(*target) || target->IsWithin(*clicked));  // a step also ends in other ways
    if (wasClicked) TellClick(Utility::ToSnakeCase(pointed.Target1->name));
    TellAction("completed", *tutorial, step);
}

#include "game/tutorial/tracking/TutorialTrack.h"
#include "engine/data/Content.h"
#include "engine/data/Registry.h"
#include "engine/object/World.h"
#include "engine/services/Analytics.h"
#include "engine/time/Time.h"
#include "game/core/RunBoard.h"
#include "game/core/time/KV_CumulativePlaytime.h"
#include "game/progression/quests/QuestManager.h"
#include "game/save/KV_SaveGroup.h"
#include "game/tutorial/TutorialBoard.h"
#include "game/tutorial/data/TutorialPack.h"
#include "game/tutorial/data/TutorialSet.h"
#include "game/tutorial/data/TutorialStep.h"
#include "game/tutorial/manager/SubTutorialManager.h"

REGISTER(TutorialTrack);

static void Report(const std::string& event) { Statics<DesignEvents>().Design(event); }

void TutorialTrack::OnFirstFrame() {
    auto follow = [this](auto& tutorials) { Follow(tutorials.OnStartStep, "Reached"); Follow(tutorials.OnEndStep, "Completed"); };
    for (auto* pack : Statics<Content>().All<TutorialPack>()) follow(*pack);
    for (auto* feature : TheWorld().FindAll<SubTutorialManager>()) follow(*feature);
}

void TutorialTrack::Follow(TutorialStepEvent& event, const char* action) {
    event.Register(this, [action](const std::string& pack, const Ref<TutorialSet>& tutorial, const Ref<TutorialStep>& step) {
        if (tutorial->Track && step->Track)
            Report(fmt::format("Tutorial-Tips-Frequency:{}:{}:{}:{}", pack, tutorial->Stage, step->TrackName, action));
    });
}

void TutorialTrack::FirstEnd() {
    if (!playerConfigs->Get("FirstSessionEnd", true) || !QuestManager::HasInstance()) return;
    playerConfigs->Set("FirstSessionEnd", false);
    std::string pack = tutorialSave->Get("TutorialPack", TheTutorial().currentTutorialPack->GetValue());
    int level = TheRun().Level(), quest = QuestManager::CurrentQuest();
    float seconds = float(Time::Unscaled());
    Report(fmt::format("First Session End Tips A/B Test:{}:{}:{}:{}", pack, level, quest, seconds));
    Report(fmt::format("First Session End:{}:{}:{}", level, quest, seconds));
    const char* state = QuestManager::IsCompletedQuest(quest) ? "Finished" : "Show";
    Report(fmt::format("Time Since Install:{}:{}:{}:{}", pack, quest, state, KV_CumulativePlaytime::GetCumulativeTime()));
}

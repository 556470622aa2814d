/*
 * Plays one tutorial and records in tutorialSave that it was started and completed. OnCreate()
 * picks the tutorial, and OnFirstFrame() either removes the object, if that tutorial is already
 * completed, or hands the tutorial to Consider(). All keys contain the tutorial's name, so each
 * variant has its own progress.
 */
#include "game/tutorial/manager/SubTutorialManager.h"
#include "engine/data/Registry.h"
#include "engine/object/World.h"
#include "game/save/KV_SaveGroup.h"
#include "game/tutorial/TutorialBoard.h"
#include "game/tutorial/data/TutorialSet.h"

REGISTER(SubTutorialManager);

std::string SubTutorialManager::GetPackName() const { return tutorialSave->Get("TutorialPack", TheTutorial().currentTutorialPack->GetValue()); }
// A tutorial named FirstLoss has its completion under SUBTUTORIAL_SAVE_COMPLETED_FirstLoss.
static std::string KeyOf(const TutorialSet& tutorial, std::string_view what) { return fmt::format("SUBTUTORIAL_SAVE_{}_{}", what, tutorial.TutorialName); }

bool SubTutorialManager::IsCompleted(KV_SaveGroup& save, const TutorialSet& tutorial) { return save.Get(KeyOf(tutorial, "COMPLETED"), false); }

std::string SubTutorialManager::GetKey(std::string_view what) const { return KeyOf(*tutorial, what); }
bool SubTutorialManager::Is(std::string_view what) const { return tutorialSave->Get(GetKey(what), false); }

void SubTutorialManager::OnCreate() { ConfigureTutorialSet(); }

/// Picks the variant of the player's pack. A player who has begun one variant never changes to another.
void SubTutorialManager::ConfigureTutorialSet() {
    // Must come first: TutorialStarted() builds its key from the name of this tutorial. The
    // default also stays if the pack has no variant.
    tutorial = defaultTutorial;
    if (tutorialSave->HasKey("TutorialPack") || !TutorialStarted())
        if (auto variant = variants.Get(GetPackName())) tutorial = variant;
}

void SubTutorialManager::OnFirstFrame() {
    if (TutorialCompleted()) return TheWorld().Destroy(GetObject());
    if (setSetpIndex) setSetpIndex->Register(this, [this](int index) { currentStepIndex = index; });
    Consider(tutorial);
}

void SubTutorialManager::StartTutorial() {
    // Stored before the steps begin, so that HasBegun() is already true while the base class
    // starts them.
    tutorialSave->Set(GetKey("STARTED"), true);
    TutorialPlayer::StartTutorial();
}

void SubTutorialManager::CompleteTutorial() {
    tutorialSave->Set(GetKey("COMPLETED"), true);
    TheWorld().Destroy(GetObject());
}

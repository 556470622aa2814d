#include "game/tutorial/manager/SubTutorialManager.h"
#include "engine/data/Registry.h"
#include "engine/object/World.h"
#include "game/save/KV_SaveGroup.h"
#include "game/tutorial/TutorialBoard.h"
#include "game/tutorial/data/TutorialSet.h"

REGISTER(SubTutorialManager);

std::string SubTutorialManager::GetPackName() const { return save->Get("TutorialPack", TheTutorial().currentTutorialPack->GetValue()); }
std::string SubTutorialManager::GetKey(std::string_view what) const { return fmt::format("SUBTUTORIAL_SAVE_{}_{}", what, tutorial->TutorialName); }
bool SubTutorialManager::Is(std::string_view what) const { return save->Get(GetKey(what), false); }

void SubTutorialManager::OnCreate() { ConfigureTutorialSet(); }

/// Who has begun one never changes to another.
void SubTutorialManager::ConfigureTutorialSet() {
    tutorial = defaultTutorial;
    if (save->HasKey("TutorialPack") || !TutorialStarted())
        if (auto variant = variants.Get(GetPackName())) tutorial = variant;
}

void SubTutorialManager::OnFirstFrame() {
    if (TutorialCompleted()) return TheWorld().Destroy(GetObject());
    if (setSetpIndex) setSetpIndex->Register(this, [this](int index) { currentStepIndex = index; });
    Consider(tutorial);
}

void SubTutorialManager::StartTutorial() {
    save->Set(GetKey("STARTED"), true);
    TutorialPlayer::StartTutorial();
}

void SubTutorialManager::CompleteTutorial() {
    save->Set(GetKey("COMPLETED"), true);
    TheWorld().Destroy(GetObject());
}

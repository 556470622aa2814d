#include "game/camp/entry/SurvivorCampEntry.h"
#include "engine/data/Registry.h"
#include "engine/system/Log.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/camp/CampBoard.h"
#include "game/expeditions/ExpeditionsBoard.h"
#include "game/level/BattleBoard.h"
#include "game/ui/InterfaceBoard.h"
#include "game/ui/tabs/TabData.h"

REGISTER(SurvivorCampEntry);

void SurvivorCampEntry::OnFirstFrame() {
    TheCamp().campTab->OnOpen.Register(this, &SurvivorCampEntry::EntryCamp);
    for (auto& tab : {TheCamp().campTab, TheExpeditions().mapTab}) {
        tab->OnOpen.Register(this, &SurvivorCampEntry::StartBackgroundSound);
        tab->OnClose.Register(this, [this] { StartRoutine(LeaveUnlessOpen()); });
    }
    visit->onArrive.Register(this, &SurvivorCampEntry::OnArrive);
    visit->onReturn.Register(this, &SurvivorCampEntry::RestoreClosedCamp);
}

void SurvivorCampEntry::EntryCamp() {
    if (visit->IsAway()) return TheCamp().campTab->Arrive();  // the camp's scene is still loaded, below the map
    if (!campSceneReference.IsValid()) return Log::Error("Invalid Camp scene reference.");
    SetEnableCanvas(false);
    TheCamp().inSurvivorCamp->SetValue(true);
    visit->Enter(campSceneReference);
    onOpenCamp->Raise();
}

void SurvivorCampEntry::OnArrive(bool isThere) {
    if (isThere) {
        onFinishOpenCamp->Raise();
        return TheCamp().campTab->Arrive();
    }
    RestoreClosedCamp();
    StopBackgroundSound();
    TheCamp().campTab->RequestClose();  // the scene didn't load: the player must not be left with an open tab and a waiting battle
}

/// Leaves the camp unless its tab or the map's is open at the end of the frame: one tab closes before the next one opens.
Routine SurvivorCampEntry::LeaveUnlessOpen() {
    co_await EndOfFrame{};
    if (TheCamp().campTab->IsOpen() || TheExpeditions().mapTab->IsOpen()) co_return;
    StopBackgroundSound();
    ExitCamp();
}

void SurvivorCampEntry::RestoreClosedCamp() {
    SetEnableCanvas(true);
    TheCamp().inSurvivorCamp->SetValue(false);
}

/// While the allies' section is open, it hides these canvases itself, and will show them again.
void SurvivorCampEntry::SetEnableCanvas(bool value) {
    if (value && TheBattle().alliesSection->GetValue()) return;
    CanvasOptions option = value ? CanvasOptions::Enable : CanvasOptions::Disable;
    for (CanvasTypes canvas : {CanvasTypes::General, CanvasTypes::Front}) TheInterface().switchCanvases->Raise({canvas, option});
}

void SurvivorCampEntry::StartBackgroundSound() { if (!std::exchange(playsSound, true)) KV_AudioHelper::Play(backgroundSound); }

/// Ends the camp's background sound, and lets the default music come back.
void SurvivorCampEntry::StopBackgroundSound() { if (std::exchange(playsSound, false)) TheInterface().stopBackgroundSound->Raise(); }

#include "game/camp/entry/SurvivorCampEntry.h"
#include "engine/data/Registry.h"
#include "engine/system/Log.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/audio_fx/sound/KV_AudioManager.h"
#include "game/core/registry/AssetsBox.h"
#include "game/startup/loading/LoadingManager.h"
#include "game/ui/tabs/TabData.h"

REGISTER(SurvivorCampEntry);

void SurvivorCampEntry::OnFirstFrame() {
    survivorCampTab->OnOpen.Register(this, &SurvivorCampEntry::EntryCamp);
    for (auto& tab : {Ref<TabData>(survivorCampTab), mapTab}) {
        if (!tab) continue;
        tab->OnOpen.Register(this, &SurvivorCampEntry::StartBackgroundSound);
        tab->OnClose.Register(this, [this] { StartRoutine(LeaveUnlessOpen()); });
    }
}

bool SurvivorCampEntry::IsAnyOpen() const { return survivorCampTab->IsOpen() || (mapTab && mapTab->IsOpen()); }

/// One page closes before the other opens.
Routine SurvivorCampEntry::LeaveUnlessOpen() {
    co_await EndOfFrame{};
    if (IsAnyOpen()) co_return;
    StopBackgroundSound();
    ExitCamp();
}

void SurvivorCampEntry::OnDestroy() {
    destroying = true;
    ++transitionVersion;
    if (auto lease = std::exchange(sceneLease, nullptr)) lease->ReleaseAsync();
}

void SurvivorCampEntry::EntryCamp() {
    if (destroying || (requestedOpen && sceneLease && !sceneLease->Ready->HasFailed())) return;
    if (!campSceneReference.IsValid()) return Log::Error("Invalid Camp scene reference.");
    int version = ++transitionVersion;
    requestedOpen = true;
    StopRoutine(transition);
    auto before = std::exchange(sceneLease, StreamedSceneOperations::Acquire(campSceneReference));
    if (before) before->ReleaseAsync();  // only now, so that a scene that was about to go stays
    SetEnableCanvas(false);
    inSurvivorCamp->SetValue(true);
    RaiseIfSet(onOpenCamp);
    if (IsCurrent(version)) transition = StartRoutine(Load(sceneLease, version));  // whoever heard of it may have closed the camp
}

Routine SurvivorCampEntry::Load(Lease lease, int version) {
    co_await *LoadingManager::Cover();
    co_await LoadingManager::WaitFor(lease);
    if (IsCurrent(version)) FinishLoad(lease);
}

void SurvivorCampEntry::FinishLoad(const Lease& lease) {
    LoadingManager::Instance()->Hide();
    if (!lease->Ready->HasFailed()) {
        survivorCampOpened->SetValue(true);
        return RaiseIfSet(onFinishOpenCamp);
    }
    sceneLease = nullptr;
    requestedOpen = false;
    lease->ReleaseAsync();
    RestoreClosedCamp();
    StopBackgroundSound();
}

void SurvivorCampEntry::ExitCamp() {
    if (destroying || !requestedOpen) return;
    requestedOpen = false;
    StopRoutine(transition);
    transition = StartRoutine(Unload(++transitionVersion));
}

/// The scene goes only when the overlay hides it.
Routine SurvivorCampEntry::Unload(int version) {
    co_await *LoadingManager::Cover();
    if (auto lease = std::exchange(sceneLease, nullptr)) co_await *lease->ReleaseAsync();
    if (!IsCurrent(version)) co_return;
    co_await *LoadingManager::Uncover();
    if (IsCurrent(version)) RestoreClosedCamp();
}

void SurvivorCampEntry::RestoreClosedCamp() {
    SetEnableCanvas(true);
    inSurvivorCamp->SetValue(false);
    survivorCampOpened->SetValue(false);
}

/// The allies' section has switched them off for itself, and will bring them back.
void SurvivorCampEntry::SetEnableCanvas(bool value) {
    if (value && IsOn(inAlliesSection)) return;
    CanvasOptions option = value ? CanvasOptions::Enable : CanvasOptions::Disable;
    for (CanvasTypes canvas : {CanvasTypes::General, CanvasTypes::Front}) RaiseIfSet(canvasEvent, CanvasEnablesData{canvas, option});
}

void SurvivorCampEntry::StartBackgroundSound() { if (!std::exchange(playsSound, true)) KV_AudioHelper::Play(backgroundSound); }

/// Whoever goes on to another section hears what he heard before.
void SurvivorCampEntry::StopBackgroundSound() {
    if (!std::exchange(playsSound, false)) return;
    AssetsBox::i()->StopBackgroundSoundRequest->Raise();
    if (auto* audio = KV_AudioManager::I()) audio->PlayDefaultBackground();
}

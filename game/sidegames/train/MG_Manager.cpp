#include "game/sidegames/train/MG_Manager.h"
#include "engine/data/Registry.h"
#include "engine/time/Time.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/audio_fx/sound/KV_AudioManager.h"
#include "game/core/registry/AssetsBox.h"
#include "game/sidegames/train/TD_TrainDetourConfiguration.h"
#include "game/startup/loading/LoadingManager.h"
#include "game/ui/windows/PauseManager.h"

REGISTER(MG_MiniGameData);
REGISTER(MG_Manager);
REGISTER_AS(SharedEvent<Ref<MG_MiniGameData>>, MG_MiniGameEvent);

void MG_Manager::OnFirstFrame() {
    exitMinigame->Register(this, &MG_Manager::UnloadMiniGame);
    enterMinigame->Register(this, &MG_Manager::LoadMiniGame);
}

void MG_Manager::OnFrame() {
    if ((cont += Time::UnscaledDelta()) < 1) return;
    cont = 0;
    trainDetourConfiguration->UpdateCheck();
}

void MG_Manager::OnDestroy() {
    destroying = true;
    ++transitionVersion;
    if (auto lease = std::exchange(sceneLease, nullptr)) lease->ReleaseAsync();
}

// ---- in

void MG_Manager::LoadMiniGame(const Ref<MG_MiniGameData>& data) {
    if (destroying || !data || !data->sceneReference.IsValid() || (requestedOpen && minigame == data)) return;
    requestedOpen = true;
    minigame = data;
    StopRoutine(transition);
    HoldGameplay();
    transition = StartRoutine(LoadScene(++transitionVersion));
}

/// The scene comes only when the overlay covers the battle.
Routine MG_Manager::LoadScene(int version) {
    co_await *LoadingManager::Cover();
    ReleaseScene();
    auto lease = sceneLease = StreamedSceneOperations::Acquire(minigame->sceneReference, closing);
    co_await LoadingManager::WaitFor(lease);
    if (!IsCurrent(version)) co_return;
    if (lease->Ready->HasFailed()) {
        requestedOpen = false;
        ReleaseScene();
        RestoreGameplay();
    } else {
        KV_AudioHelper::Play(minigame->backgroundSound);
    }
    LoadingManager::Instance()->Hide();
}

// ---- out

void MG_Manager::UnloadMiniGame() {
    if (destroying || !requestedOpen) return;
    requestedOpen = false;
    StopRoutine(transition);
    transition = StartRoutine(UnloadScene(++transitionVersion));
}

Routine MG_Manager::UnloadScene(int version) {
    co_await *LoadingManager::Cover();
    ReleaseScene();
    if (auto release = closing) co_await *release;
    if (!IsCurrent(version)) co_return;
    RestoreGameplay();
    LoadingManager::Instance()->Hide();
}

void MG_Manager::ReleaseScene() {
    if (auto lease = std::exchange(sceneLease, nullptr)) closing = lease->ReleaseAsync();
}

// ---- the battle

/// Both are needed: between two levels nobody can pause the battle yet.
void MG_Manager::HoldGameplay() {
    Time::SetScale(this, 0);
    PauseManager::PauseGame(GetObject(), true);
    onMinigame->SetValue(true);
    DisableEnableCanvas(false);
}

void MG_Manager::RestoreGameplay() {
    DisableEnableCanvas(true);
    if (minigame && minigame->backgroundSound) {
        AssetsBox::i()->StopBackgroundSoundRequest->Raise();
        if (auto* audio = KV_AudioManager::I()) audio->PlayDefaultBackground();
    }
    minigame = nullptr;
    onMinigame->SetValue(false);
    PauseManager::PauseGame(GetObject(), false);
    Time::SetScale(this, 1);
}

void MG_Manager::DisableEnableCanvas(bool enable) {
    using enum CanvasTypes;
    for (CanvasTypes canvas : {General, Front, Popups, DropCollector, HUD, Navigation, Quest, Tutorial, PopupsFront})
        canvasEvent->Raise({canvas, enable ? CanvasOptions::Enable : CanvasOptions::Disable});
}

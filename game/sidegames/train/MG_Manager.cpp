/*
 * Takes the player from the battle to a side game's scene and back. A request passes through
 * LoadMiniGame() and Enter(), which freezes the battle before the visit begins; OnArrive() then
 * starts the music, or undoes everything if the scene wasn't reached. Leaving goes through the
 * visit, whose onReturn leads to RestoreGameplay(). The field minigame holds the current game from
 * the request until that point.
 */
#include "game/sidegames/train/MG_Manager.h"
#include "engine/data/Registry.h"
#include "engine/time/Time.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/camp/CampBoard.h"
#include "game/level/BattleBoard.h"
#include "game/sidegames/SidegamesBoard.h"
#include "game/sidegames/train/TD_TrainDetourConfiguration.h"
#include "game/ui/InterfaceBoard.h"
#include "game/ui/windows/PauseManager.h"
#include "game/ui/windows/ReturnToBattle.h"

REGISTER(MG_MiniGameData);
REGISTER(MG_Manager);
REGISTER_AS(SharedEvent<Ref<MG_MiniGameData>>, MG_MiniGameEvent);

void MG_Manager::OnFirstFrame() {
    TheSidegames().exitMinigame->Register(this, &MG_Manager::UnloadMiniGame);
    TheSidegames().enterMinigame->Register(this, &MG_Manager::LoadMiniGame);
    visit->onArrive.Register(this, &MG_Manager::OnArrive);
    visit->onReturn.Register(this, &MG_Manager::RestoreGameplay);
}

void MG_Manager::OnFrame() {
    // Runs about once a second, whether or not a side game is open.
    if (cont.IsDue()) TheSidegames().trainDetour->UpdateCheck();
}

void MG_Manager::LoadMiniGame(const Ref<MG_MiniGameData>& data) {
    // Ignores an empty request, a game without a valid scene, and a repeated request for the game
    // being visited.
    if (!data || !data->sceneReference.IsValid() || (visit->IsAway() && minigame == data)) return;
    minigame = data;
    ReturnToBattle();
    // The cast to void is needed because both branches of the conditional must have the same type,
    // and Enter() returns nothing.
    TheCamp().inSurvivorCamp->GetValue() ? void(StartRoutine(EnterFromCamp())) : Enter();
}

/// Waits until the camp's scene is closed, then enters the side game.
Routine MG_Manager::EnterFromCamp() {
    co_await Until([] { return !TheCamp().inSurvivorCamp->GetValue(); });
    Enter();
}

void MG_Manager::Enter() {
    HoldGameplay();
    visit->Enter(minigame->sceneReference);
}

void MG_Manager::OnArrive(bool isThere) {
    if (isThere) {
        KV_AudioHelper::Play(minigame->backgroundSound);
        return;
    }
    // The player has already paid with a play by now, so a failed arrival returns it before the
    // battle resumes.
    TheSidegames().trainDetour->GiveBackAccess();
    RestoreGameplay();
}

/// Stops the game's time and pauses the battle. Both are needed, since between two levels the battle can't be paused yet.
void MG_Manager::HoldGameplay() {
    // Because of this, code of the side game has to measure with unscaled time, or it would stand
    // still as well.
    Time::SetScale(this, 0);
    PauseManager::PauseGame(GetObject(), true);
    TheBattle().onMinigame->SetValue(true);
    DisableEnableCanvas(false);
}

void MG_Manager::RestoreGameplay() {
    DisableEnableCanvas(true);
    // Has to be read before minigame is cleared on the next line. A game without music leaves the
    // background sound alone.
    if (minigame->backgroundSound) TheInterface().stopBackgroundSound->Raise();
    minigame = nullptr;
    TheBattle().onMinigame->SetValue(false);
    PauseManager::PauseGame(GetObject(), false);
    Time::SetScale(this, 1);
}

void MG_Manager::DisableEnableCanvas(bool enable) {
    using enum CanvasTypes;
    for (CanvasTypes canvas : {General, Front, Popups, DropCollector, HUD, Navigation, Quest, Tutorial, PopupsFront})
        TheInterface().switchCanvases->Raise({canvas, enable ? CanvasOptions::Enable : CanvasOptions::Disable});
}

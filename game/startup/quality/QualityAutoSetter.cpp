/*
 * Passes the state of the game to the QualityRuntimeController in each frame while enabled, as the
 * owner of both reports. Gameplay is ready only after onGameplayStart, outside a load and, if
 * there is a game manager, in its Playing state. OnDisable withdraws the reports, and OnDestroy
 * the game manager.
 */
#include "game/startup/quality/QualityAutoSetter.h"
#include "engine/object/World.h"
#include "game/core/RunBoard.h"
#include "game/core/state/KV_GameManager.h"
#include "game/save/KV_SaveGroup.h"
#include "game/startup/quality/QualityRuntimeController.h"

REGISTER(QualityAutoSetter);

void QualityAutoSetter::OnCreate() {
    auto controller = QualityRuntimeController::EnsureInitialized();
    controller->ConfigurePreferences(playerConfigs);
    gameManager = TheWorld().Find<KV_GameManager>();
    if (gameManager) controller->SetGameManager(*gameManager);
    TheRun().onGameplayStart->Register(this, &QualityAutoSetter::OnStart);
}

void QualityAutoSetter::OnStart() {
    gameplayStarted = true;
    // The event may arrive while the component is disabled. A report made then would stay, since
    // OnDisable has already run.
    if (IsActiveAndEnabled()) Update();
}

void QualityAutoSetter::Update() {
    auto controller = QualityRuntimeController::EnsureInitialized();
    if (!controller) return;
    bool isLoading = gameManager && gameManager->IsLoading();
    controller->SetLoading(*this, isLoading);
    controller->SetGameplayReady(*this, !isLoading && gameplayStarted && (!gameManager || gameManager->GameState() == KV_GameState::Playing));
}

void QualityAutoSetter::OnDisable() {
    // Instance() rather than EnsureInitialized(), so that the end of a scene doesn't create a
    // controller.
    auto controller = QualityRuntimeController::Instance();
    if (!controller) return;
    controller->SetGameplayReady(*this, false);
    controller->SetLoading(*this, false);
}

void QualityAutoSetter::OnDestroy() {
    auto controller = QualityRuntimeController::Instance();
    if (controller && gameManager) controller->ClearGameManager(*gameManager);
}

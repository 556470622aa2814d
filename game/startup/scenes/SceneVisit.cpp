/*
 * Switches between the battle and another scene, with each change running as a routine under the
 * loading overlay. Enter() and Leave() stop the running transition first, so two routines never
 * work on lease at once.
 */
#include "game/startup/scenes/SceneVisit.h"
#include "engine/data/Registry.h"
#include "game/startup/loading/LoadingManager.h"

REGISTER(SceneVisit);

void SceneVisit::Enter(const StreamedRef<SceneTemplate>& scene) {
    isAway = true;
    StopRoutine(transition);
    transition = StartRoutine(GoThere(scene));
}

void SceneVisit::Leave() {
    if (!isAway) return;
    isAway = false;
    StopRoutine(transition);
    transition = StartRoutine(ComeBack());
}

/// Loads the scene only once the overlay covers the battle.
Routine SceneVisit::GoThere(StreamedRef<SceneTemplate> scene) {
    co_await *LoadingManager::Cover();
    Release();
    lease = StreamedSceneOperations::Acquire(scene, closing);
    co_await LoadingManager::WaitFor(lease);
    // A failed load clears isAway, so a later Leave() returns at once.
    isAway = !lease->Ready->HasFailed();
    if (!isAway) Release();
    LoadingManager::Instance()->Hide();
    onArrive.Raise(isAway);
}

Routine SceneVisit::ComeBack() {
    co_await *LoadingManager::Cover();
    Release();
    if (auto release = closing) co_await *release;
    LoadingManager::Instance()->Hide();
    onReturn.Raise();
}

void SceneVisit::Release() {
    // Without a lease, closing keeps the earlier release, which GoThere() can still hand to
    // Acquire().
    if (auto gone = std::exchange(lease, nullptr)) closing = gone->ReleaseAsync();
}

#include "game/ui/windows/PauseManager.h"
#include "engine/data/Registry.h"
#include "engine/object/Contains.h"
#include "engine/services/Prompts.h"
#include "engine/system/Log.h"
#include "game/core/RunBoard.h"
#include "game/core/state/KV_GameManager.h"
#include "game/level/BattleBoard.h"

REGISTER(PauseManager);
REGISTER(OnPauseActions);

void PauseManager::OnFirstFrame() {
    SetIfSet(pauseManagerEnable, true);
    TheRun().gameState->onChange.Register(this, [this] { if (IsInLevel()) ReplayInLevel(); });
    TheBattle().onMinigame->onChange.Register(this, [this](bool isRunning) { if (!isRunning && IsInLevel()) Replay(tryPauseAfterMinigame); });
}

/// What the device or the store asks lies over everything. And nobody else gives back what was held by who is gone.
void PauseManager::OnFrame() {
    if (std::ranges::any_of(pauseReference, [](auto& holder) { return !holder; })) Release(nullptr);
    const ServicePrompt* prompt = ServicePrompts::GetShown();
    bool isAsked = prompt && prompt->kind == PromptKind::Question;
    if (std::exchange(wasAsked, isAsked) != isAsked) PauseGame(GetObject(), isAsked);
}

void PauseManager::OnDestroy() { SetIfSet(pauseManagerEnable, false); }

bool PauseManager::IsInLevel() const {
    KV_GameState state = TheRun().gameState->GetValue();
    return state == KV_GameState::Playing || state == KV_GameState::Paused;
}

void PauseManager::PauseGame(SceneObject& requester, bool value) {
    Log::Info("[Pause] The game is being {} by {}", value ? "paused" : "unpaused", requester.name);
    if (!HasInstance()) return;
    if (value) Instance()->Take(&requester);
    else Instance()->Release(&requester);
}

void PauseManager::Take(const Ref<SceneObject>& requester) {
    if (TheBattle().onMinigame->GetValue()) return AddOnce(tryPauseAfterMinigame, requester);
    if (!IsInLevel()) return AddOnce(tryPauseAfter, requester);
    bool isFirst = pauseReference.empty();
    AddOnce(pauseReference, requester);
    if (!isFirst) return;
    TheRun().requestPause->Raise(true);
    TellOfPause();
}

void PauseManager::TellOfPause() {
    RaiseIfSet(onLevelPause);
    onChangePause.Raise(true);
}

void PauseManager::Release(const Ref<SceneObject>& requester) {
    bool wasHeld = !pauseReference.empty();
    std::erase(tryPauseAfter, requester);
    std::erase(pauseReference, requester);
    if (TheBattle().onMinigame->GetValue()) {
        std::erase(tryPauseAfterMinigame, requester);
        return;
    }
    std::erase_if(pauseReference, [](auto& holder) { return !holder; });  // who is gone can't give it back
    if (!pauseReference.empty()) return;
    TheRun().requestPause->Raise(false);
    if (wasHeld) RaiseIfSet(onLevelResume);
    onChangePause.Raise(false);
}

void PauseManager::Replay(Requesters& waiting) {
    for (auto& requester : std::exchange(waiting, {}))
        if (requester) Take(requester);
}

/// A level that begins with a pause changes its state twice, to playing and to paused: each time whoever listens is told.
/// And who held the last level holds this one, too: a window that stayed open, a side game.
void PauseManager::ReplayInLevel() {
    const bool wasPlaying = TheRun().IsPlaying() && pauseReference.empty();
    Replay(tryPauseAfter);
    if (wasPlaying && !pauseReference.empty()) TellOfPause();
    if (TheRun().IsPlaying() && (!pauseReference.empty() || TheBattle().onMinigame->GetValue())) TheRun().requestPause->Raise(true);
}

void PauseManager::ForceUnpause() {
    if (!pauseReference.empty()) Time::SetScale(TheWorld().Find<KV_GameManager>(), 1);
}

void PauseManager::AfterForceUnpause() {
    if (pauseReference.empty()) return;
    Time::SetScale(TheWorld().Find<KV_GameManager>(), 0);
    TheRun().gameState->SetValue(KV_GameState::Paused);
}

void OnPauseActions::OnCreate() {
    TheRun().onGamePause->Register(this, [this](bool isPaused) { (isPaused ? onTrue : onFalse).Invoke(); });
}

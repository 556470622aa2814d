#include "game/ui/windows/PauseManager.h"
#include "engine/data/Registry.h"
#include "engine/object/Contains.h"
#include "engine/services/Prompts.h"
#include "engine/system/Log.h"
#include "game/core/RunBoard.h"

REGISTER(PauseManager);
REGISTER(OnPauseActions);

void PauseManager::OnFirstFrame() {
    SetIfSet(pauseManagerEnable, true);
    TheRun().gameState->onChange.Register(this, &PauseManager::OnChangeState);
}

/// Pauses while the device or the store asks something, which lies over everything; and releases what destroyed objects still held.
void PauseManager::OnFrame() {
    if (std::ranges::any_of(holders, [](auto& holder) { return !holder; })) Release(nullptr);
    const ServicePrompt* prompt = ServicePrompts::GetShown();
    bool isAsked = prompt && prompt->kind == PromptKind::Question;
    if (std::exchange(wasAsked, isAsked) != isAsked) PauseGame(GetObject(), isAsked);
}

void PauseManager::OnDestroy() { SetIfSet(pauseManagerEnable, false); }

void PauseManager::PauseGame(SceneObject& requester, bool value) {
    Log::Info("[Pause] The game is being {} by {}", value ? "paused" : "unpaused", requester.name);
    if (!HasInstance()) return;
    if (value) Instance()->Take(&requester);
    else Instance()->Release(&requester);
}

void PauseManager::Take(const Ref<SceneObject>& requester) {
    AddOnce(holders, requester);
    TheRun().requestPause->Raise(true);
}

void PauseManager::Release(const Ref<SceneObject>& requester) {
    std::erase_if(holders, [&](auto& holder) { return !holder || holder == requester; });
    if (!holders.empty()) return;
    TheRun().requestPause->Raise(false);
    if (std::exchange(isLevelPaused, false)) RaiseIfSet(onLevelResume);
    onChangePause.Raise(false);
}

/// Pauses a level that begins while an object holds the battle. Its state changes twice then, to playing and to paused, and
/// listeners are told each time.
void PauseManager::OnChangeState() {
    const KV_GameState state = TheRun().gameState->GetValue();
    if (holders.empty() || (state != KV_GameState::Playing && state != KV_GameState::Paused)) return;
    isLevelPaused = true;
    TheRun().requestPause->Raise(true);
    RaiseIfSet(onLevelPause);
    onChangePause.Raise(true);
}

void OnPauseActions::OnCreate() {
    TheRun().onGamePause->Register(this, [this](bool isPaused) { (isPaused ? onTrue : onFalse).Invoke(); });
}

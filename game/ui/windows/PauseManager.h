// Pauses the battle as long as any object holds it: PauseManager::PauseGame(GetObject(), true). Each object counts once, and has to
// let go by itself, with false. Levels and side games that begin meanwhile are paused, too.
#pragma once
#include "engine/shared/CallList.h"
#include "game/core/pools/Singleton.h"
#include "game/core/state/KV_GameState.h"

class PauseManager : public Singleton<PauseManager> {
public:
    Usual<SharedBool> pauseManagerEnable;  // true while there is a PauseManager
    Usual<SharedVoidEvent> onLevelPause, onLevelResume;

    static void PauseGame(SceneObject& requester, bool value);

    template <class T, class Does> void RegisterOnChangePause(T* receiver, Does does) { onChangePause.Register(receiver, does); }
    template <class T, class Does> void UnregisterOnChangePause(T* receiver, Does does) { onChangePause.Unregister(receiver, does); }

    FIELDS(PauseManager, Component, pauseManagerEnable, onLevelPause, onLevelResume)

protected:
    void OnFirstFrame() override;
    void OnFrame() override;
    void OnDestroy() override;

private:
    void Take(const Ref<SceneObject>&);
    void Release(const Ref<SceneObject>&);
    void OnChangeState();

    std::vector<Ref<SceneObject>> holders;
    Event<bool> onChangePause;
    bool wasAsked = false, isLevelPaused = false;
};

/// Calls that designers wire to the beginning and the end of a pause.
class OnPauseActions : public Component {
public:
    CallList<> onTrue, onFalse;
    FIELDS(OnPauseActions, Component, onTrue, onFalse)
protected:
    void OnCreate() override;
};

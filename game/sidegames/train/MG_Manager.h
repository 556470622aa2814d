// Enters and leaves side games that have a scene of their own, such as the train defence. It is part of the battle's scene, which
// stands still and hides its screens meanwhile.
#pragma once
#include "engine/shared/SharedEvent.h"
#include "engine/time/Interval.h"
#include "game/startup/scenes/SceneVisit.h"
#include "game/ui/widgets/InterfaceParts.h"

class KV_SoundSet;

class MG_MiniGameData : public ConfigAsset {
public:
    Needed<StreamedRef<SceneTemplate>> sceneReference;
    Ref<KV_SoundSet> backgroundSound;  // music
    FIELDS(MG_MiniGameData, ConfigAsset, sceneReference, backgroundSound)
};
using MG_MiniGameEvent = SharedEvent<Ref<MG_MiniGameData>>;

class MG_Manager : public Component {
public:
    Needed<SceneVisit> visit;

    void LoadMiniGame(const Ref<MG_MiniGameData>&);
    void UnloadMiniGame() { visit->Leave(); }

    FIELDS(MG_Manager, Component, visit)
    OPERATIONS(MG_Manager, UnloadMiniGame)

protected:
    void OnFirstFrame() override;
    void OnFrame() override;

private:
    Routine EnterFromCamp();
    void Enter();
    void OnArrive(bool isThere);
    void HoldGameplay();
    void RestoreGameplay();
    void DisableEnableCanvas(bool enable);

    Ref<MG_MiniGameData> minigame;
    Interval cont = Interval::FromNowOn(1);  // between updates of the train defence's plays
};

// The way into a side game that has a scene of its own, and out of it. In the battle's scene: while one is played the battle stands
// still and hides its screens, and the loading overlay covers each change. Whatever was asked last holds, at any moment: each entry
// begins with a fresh scene.
#pragma once
#include "engine/data/StreamedRef.h"
#include "engine/data/Template.h"
#include "engine/shared/SharedEvent.h"
#include "engine/shared/SharedVariable.h"
#include "game/startup/scenes/StreamedSceneOperations.h"
#include "game/ui/widgets/InterfaceParts.h"

class KV_SoundSet;
class TD_TrainDetourConfiguration;

class MG_MiniGameData : public ConfigAsset {
public:
    StreamedRef<SceneTemplate> sceneReference;
    Ref<KV_SoundSet> backgroundSound;  // its music
    FIELDS(MG_MiniGameData, ConfigAsset, sceneReference, backgroundSound)
};
using MG_MiniGameEvent = SharedEvent<Ref<MG_MiniGameData>>;

class MG_Manager : public Component {
public:
    Usual<TD_TrainDetourConfiguration> trainDetourConfiguration{"TrainDetour"};  // its days pass here
    Usual<SharedBool> onMinigame{"OnMinigame"};                                  // one is asked for or played
    Usual<CanvasEnablesEvent> canvasEvent{"SwitchCanvases"};
    Usual<SharedVoidEvent> exitMinigame{"ExitMinigame"};
    Usual<MG_MiniGameEvent> enterMinigame{"EnterMinigame"};

    void LoadMiniGame(const Ref<MG_MiniGameData>&);
    void UnloadMiniGame();
    bool IsOpen() const { return requestedOpen; }

    FIELDS(MG_Manager, Component, trainDetourConfiguration, onMinigame, canvasEvent, exitMinigame, enterMinigame)
    OPERATIONS(MG_Manager, UnloadMiniGame)

protected:
    void OnFirstFrame() override;
    void OnFrame() override;
    void OnDestroy() override;

private:
    Routine LoadScene(int version);
    Routine UnloadScene(int version);
    void ReleaseScene();
    void HoldGameplay();
    void RestoreGameplay();
    void DisableEnableCanvas(bool enable);
    bool IsCurrent(int version) const { return version == transitionVersion && !destroying; }

    std::shared_ptr<StreamedSceneOperations::Lease> sceneLease;
    SharedAnswer<bool> closing;  // the latest release
    Routines::Id transition = 0;
    Ref<MG_MiniGameData> minigame;
    int transitionVersion = 0;  // each entry and exit has its own; routines of an older one do nothing more
    bool requestedOpen = false, destroying = false;
    float cont = 1;             // seconds since the train's days were looked at
};

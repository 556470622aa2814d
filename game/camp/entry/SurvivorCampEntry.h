// Opens and closes the survivors' camp. Part of the battle's scene: while the camp's tab is open, it keeps the camp's own scene
// loaded, and inSurvivorCamp is true. The camp's scene brings its own weather, without fog. The map only covers the camp's scene,
// which stays loaded below it until both tabs are closed.
#pragma once
#include "engine/shared/SharedEvent.h"
#include "engine/shared/SharedVariable.h"
#include "game/startup/scenes/SceneVisit.h"
#include "game/ui/widgets/InterfaceParts.h"

class KV_SoundSet;
class TabData;

class SurvivorCampEntry : public Component {
public:
    Needed<SceneVisit> visit;
    Needed<StreamedRef<SceneTemplate>> campSceneReference;
    Ref<KV_SoundSet> backgroundSound;
    Usual<SharedVoidEvent> onOpenCamp, onFinishOpenCamp;

    void EntryCamp();
    void ExitCamp() { visit->Leave(); }
    void SetEnableCanvas(bool);  // shows or hides the battle's interface

    FIELDS(SurvivorCampEntry, Component, visit, campSceneReference, backgroundSound, onOpenCamp, onFinishOpenCamp)

protected:
    void OnFirstFrame() override;

private:
    Routine LeaveUnlessOpen();
    void OnArrive(bool isThere);
    void RestoreClosedCamp();
    void StartBackgroundSound();
    void StopBackgroundSound();

    bool playsSound = false;
};

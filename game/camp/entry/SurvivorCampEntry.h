// The way into the camp and out of it. In the battle's scene: while the camp's tab is open it keeps the camp's own scene loaded,
// and inSurvivorCamp tells everybody that he is there. The camp's scene brings its own weather, without
// fog. Whoever goes on to the map only covers the camp, which waits below it until both are left.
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
    void SetEnableCanvas(bool);  // those of the battle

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

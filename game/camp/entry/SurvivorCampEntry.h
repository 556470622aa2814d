// The way into the camp and out of it. In the battle's scene: while the camp's tab is open it keeps the camp's own scene loaded,
// and tells everybody by two variables and two events whether the camp is there. The camp's scene brings its own weather, without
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
    Usual<TabData> survivorCampTab{"CampTab"}, mapTab;  // the latter of the expeditions
    StreamedRef<SceneTemplate> campSceneReference;
    Ref<KV_SoundSet> backgroundSound;
    Usual<SharedBool> inSurvivorCamp;      // from the moment the camp is asked to open until it is closed again
    Usual<SharedBool> survivorCampOpened;  // it is there and shown
    Usual<SharedBool> inAlliesSection{"AlliesSection"};
    Usual<CanvasEnablesEvent> canvasEvent{"SwitchCanvases"};
    Usual<SharedVoidEvent> onOpenCamp, onFinishOpenCamp;

    void EntryCamp();
    void ExitCamp() { visit->Leave(); }
    void SetEnableCanvas(bool);  // those of the battle

    FIELDS(SurvivorCampEntry, Component, visit, survivorCampTab, mapTab, campSceneReference, backgroundSound, inSurvivorCamp,
           survivorCampOpened, inAlliesSection, canvasEvent, onOpenCamp, onFinishOpenCamp)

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

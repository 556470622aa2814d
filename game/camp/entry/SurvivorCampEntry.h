// The way into the camp and out of it. In the battle's scene: while the camp's tab is open it keeps the camp's own scene loaded,
// behind the loading overlay, and tells everybody by two variables and two events whether the camp is there. Whatever was asked
// last holds: a camp that is closed while it still loads never appears. The camp's scene brings its own weather, without fog.
// Whoever goes on to the map only covers the camp, which waits below it until both are left.
#pragma once
#include "engine/data/StreamedRef.h"
#include "engine/data/Template.h"
#include "engine/shared/SharedEvent.h"
#include "engine/shared/SharedVariable.h"
#include "game/startup/scenes/StreamedSceneOperations.h"
#include "game/ui/widgets/InterfaceParts.h"

class KV_SoundSet;
class TabData;

class SurvivorCampEntry : public Component {
public:
    Ref<TabData> mapTab;  // of the expeditions
    Needed<TabData> survivorCampTab;
    StreamedRef<SceneTemplate> campSceneReference;
    Ref<KV_SoundSet> backgroundSound;
    Needed<SharedBool> inSurvivorCamp;      // from the moment the camp is asked to open until it is closed again
    Ref<SharedBool> inAlliesSection;
    Needed<SharedBool> survivorCampOpened;  // it is there and shown
    Ref<CanvasEnablesEvent> canvasEvent;
    Ref<SharedVoidEvent> onOpenCamp, onFinishOpenCamp;

    void EntryCamp();
    void ExitCamp();
    void SetEnableCanvas(bool);  // those of the battle

    FIELDS(SurvivorCampEntry, Component, mapTab, survivorCampTab, campSceneReference, backgroundSound, inSurvivorCamp, inAlliesSection,
           survivorCampOpened, canvasEvent, onOpenCamp, onFinishOpenCamp)

protected:
    void OnFirstFrame() override;
    void OnDestroy() override;

private:
    using Lease = std::shared_ptr<StreamedSceneOperations::Lease>;
    void RestoreClosedCamp();
    bool IsAnyOpen() const;
    Routine LeaveUnlessOpen();
    void StartBackgroundSound();
    void StopBackgroundSound();
    bool IsCurrent(int version) const { return version == transitionVersion && !destroying; }
    Routine Load(Lease, int version);
    Routine Unload(int version);
    void FinishLoad(const Lease&);

    Lease sceneLease;
    Routines::Id transition = 0;
    int transitionVersion = 0;  // each opening and closing has its own; routines of an older one do nothing more
    bool requestedOpen = false, destroying = false, playsSound = false;
};

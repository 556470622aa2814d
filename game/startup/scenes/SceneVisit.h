// Leads from the battle into another scene, such as the camp or a side game, and back. The loading overlay covers each change.
// The latest call of Enter() or Leave() always wins, and each entry loads the scene afresh.
#pragma once
#include "engine/data/StreamedRef.h"
#include "engine/data/Template.h"
#include "game/startup/scenes/StreamedSceneOperations.h"

class SceneVisit : public Component {
public:
    Event<bool> onArrive;  // true if the scene is loaded, false if that failed
    Event<> onReturn;      // the scene is unloaded; the overlay still hides the battle

    void Enter(const StreamedRef<SceneTemplate>&);
    void Leave();
    bool IsAway() const { return isAway; }  // Enter() was called, and Leave() not since

    FIELDS(SceneVisit, Component)

protected:
    void OnDestroy() override { Release(); }

private:
    Routine GoThere(StreamedRef<SceneTemplate>);
    Routine ComeBack();
    void Release();

    std::shared_ptr<StreamedSceneOperations::Lease> lease;
    SharedAnswer<bool> closing;  // the latest release
    Routines::Id transition = 0;
    bool isAway = false;
};

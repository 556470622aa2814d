// The way from the battle into a scene of its own, and back: into the camp, into a side game. The loading overlay covers each
// change. Whatever was asked last holds, at any moment, and each entry begins with a fresh scene.
#pragma once
#include "engine/data/StreamedRef.h"
#include "engine/data/Template.h"
#include "game/startup/scenes/StreamedSceneOperations.h"

class SceneVisit : public Component {
public:
    Event<bool> onArrive;  // is the scene there, or did it fail to load?
    Event<> onReturn;      // it is gone; the overlay still hides the battle

    void Enter(const StreamedRef<SceneTemplate>&);
    void Leave();
    bool IsAway() const { return isAway; }  // asked to enter, and not to leave since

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

// Raises events when the CameraBrain on its object begins and ends the glide between two cameras.
#pragma once
#include "engine/object/Component.h"
#include "engine/object/Statics.h"
#include "engine/shared/Event.h"

class CheckForCameraBlending : public Component {
public:
    static Event<>& OnCameraBlendStarted() { return Statics<Blends>().started; }
    static Event<>& OnCameraBlendFinished() { return Statics<Blends>().finished; }
    FIELDS(CheckForCameraBlending, Component)

protected:
    void OnFrame() override;

private:
    struct Blends {
        Event<> started, finished;
    };
    bool wasBlendingLastFrame = false;
};

// The step of the start-up that asks for compensations. At its end it sets `ready`, whether or not the service has answered.
#pragma once
#include "engine/shared/SceneLocal.h"
#include "engine/time/Routine.h"

class KV_CompensationManager;

class KV_CompensationLoadingRequest : public Component {
public:
    Usual<KV_CompensationManager> compensationManager{"Compensations"};
    Ref<DoneFlag> waitProcess, ready;

    FIELDS(KV_CompensationLoadingRequest, Component, compensationManager, waitProcess, ready)

protected:
    void OnFirstFrame() override { Ask(); }

private:
    Task<> Ask();
};

// Asks for compensations when the game starts.
#pragma once
#include "engine/object/Component.h"
#include "engine/time/Routine.h"

class KV_CompensationManager;

class KV_CompensationLoadingRequest : public Component {
public:
    Ref<KV_CompensationManager> compensationManager;

    FIELDS(KV_CompensationLoadingRequest, Component, compensationManager)

protected:
    void OnFirstFrame() override { Ask(); }

private:
    Task<> Ask();
};

// The player's id, created at the first start. It is saved in the cloud with the progress, and taken over from there with it.
#pragma once
#include "engine/object/Component.h"
#include "engine/shared/SharedVariable.h"

class KV_IDGenerator : public Component {
public:
    bool debugOn = false;
    Usual<SharedString> playerId;

    static std::string KV_ID();
    static std::string NewId();  // "3f2b8c1e-9d04-4a7b-8e6f-0c5d2a917b3e"
    static bool FirstSession();  // no id was stored when the game started

    FIELDS(KV_IDGenerator, Component, debugOn, playerId)

protected:
    void OnCreate() override;

private:
    std::string GenerateID() const;
};

// The player's id, made at the first start. It goes into the cloud with the progress, and comes back with it.
#pragma once
#include "engine/object/Component.h"
#include "engine/shared/SharedVariable.h"

class KV_IDGenerator : public Component {
public:
    bool debugOn = false;
    Needed<SharedString> KV_userID;

    static std::string KV_ID();
    static bool FirstSession();  // nothing was stored when this run began

    FIELDS(KV_IDGenerator, Component, debugOn, KV_userID)

protected:
    void OnCreate() override;

private:
    std::string GenerateID() const;
};

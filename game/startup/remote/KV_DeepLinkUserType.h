// Detects players who installed the game for a promised reward: they come by a link that says so. The attribution service tells
// the link only at the first start, so it is saved.
#pragma once
#include "engine/object/Component.h"

class KV_DeepLinkUserType : public Component {
public:
    std::string checker_incent = "isincent";  // the word in the link that marks such players

    static bool INCENTIVIZED();

    FIELDS(KV_DeepLinkUserType, Component, checker_incent)

protected:
    void OnCreate() override;
    void OnFirstFrame() override;

private:
    void OldUserDetect();
    void OnDeferredLinkResolved(const std::string& link);
    void SetUserType();
    std::string dl;  // the link by which the player came
};

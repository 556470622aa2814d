// Players who were promised a reward for installing the game come by a link that says so. The attribution service knows it at the
// first start only, so it is kept.
#pragma once
#include "engine/object/Component.h"

class KV_DeepLinkUserType : public Component {
public:
    std::string checker_incent = "isincent";  // the word in the link

    static bool INCENTIVIZED();

    FIELDS(KV_DeepLinkUserType, Component, checker_incent)

protected:
    void OnCreate() override;
    void OnFirstFrame() override;

private:
    void OldUserDetect();
    void OnDeferredLinkResolved(const std::string& link);
    void SetUserType();
    std::string dl;  // the link
};

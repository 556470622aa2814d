// Starts the service for design events, once, and enables the events that content describes (`managers`) as long as its scene lives.
#pragma once
#include "engine/object/Component.h"
#include "engine/shared/SharedVariable.h"

namespace Kestrov::Analytics {

class KV_AnalyticsManager;

class KV_AnalyticsLoader : public Component {
public:
    std::vector<Ref<KV_AnalyticsManager>> managers;
    FIELDS(KV_AnalyticsLoader, Component, managers)

protected:
    void OnCreate() override;
    void OnDestroy() override;
};

}  // namespace Kestrov::Analytics

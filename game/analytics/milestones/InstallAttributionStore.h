// Which advertisement brought this player, as the attribution service said it once. It is kept, and goes with every event.
#pragma once
#include "engine/object/Component.h"
#include "engine/services/Analytics.h"

class InstallAttributionStore : public Component {
public:
    /// "ua_network", "ua_campaign", "ua_adgroup", "ua_creative" or "ua_tracker_name".
    static std::string Get(const char* key);

    FIELDS(InstallAttributionStore, Component)

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    static void Receive(const Attribution::Attributes&);
};

// Stores which advertisement brought the player, as the attribution service reports it once. It goes with every analytics event.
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

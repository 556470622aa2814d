// Asks a public web server for the time. It reads only the "Date" in the answer's header, not the page.
#pragma once
#include "engine/object/ConfigAsset.h"
#include "engine/time/DateTime.h"
#include "engine/time/Routine.h"

class InternetTimeSettings : public ConfigAsset {
public:
    std::string address;  // "https://..."; if empty, no server is asked
    FIELDS(InternetTimeSettings, ConfigAsset, address)
};

/// For the game's trusted clock. If a server answers without a valid time, returns the device's time.
namespace GameInternetTime {
constexpr double requestTimeout = 10;
Task<std::optional<DateTime>> GetCurrentTimeAsync();
}

/// For the spare KV_TimeChecker and KV_EnergyManager. Returns nothing without a valid time, so that they ask again.
namespace KV_InternetTime {
Task<std::optional<DateTime>> GetCurrentTimeAsync();
}

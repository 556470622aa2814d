// What time a public web server says it is. None of its page is read: the header of any answer will do.
#pragma once
#include "engine/object/ConfigAsset.h"
#include "engine/time/DateTime.h"
#include "engine/time/Routine.h"

class InternetTimeSettings : public ConfigAsset {
public:
    std::string address;  // "https://..."; without one nobody is asked
    FIELDS(InternetTimeSettings, ConfigAsset, address)
};

/// Asks for the game's clock. A server that doesn't say the time counts as an answer: then it is the device's.
namespace GameInternetTime {
constexpr double requestTimeout = 10;
Task<std::optional<DateTime>> GetCurrentTimeAsync();
}

/// Asks for the library's day counter and energy, which would rather ask again.
namespace KV_InternetTime {
Task<std::optional<DateTime>> GetCurrentTimeAsync();
}

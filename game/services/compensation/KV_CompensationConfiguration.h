// The address of the service that grants compensations, and how to ask it. Without an address it is never asked.
#pragma once
#include "engine/object/ConfigAsset.h"

class KV_CompensationConfiguration : public ConfigAsset {
public:
    std::string compensationApiUrl;
    std::string apiKey;              // agreed with the service, if it wants one
    int requestTimeoutSeconds = 8;
    std::string appVersionOverride;  // sent in place of the program's own version

    const std::string& CompensationApiUrl() const { return compensationApiUrl; }
    const std::string& ApiKey() const { return apiKey; }
    int RequestTimeoutSeconds() const { return requestTimeoutSeconds; }
    bool HasApiKey() const;
    bool IsConfigured() const;
    std::string AppVersion() const;

    FIELDS(KV_CompensationConfiguration, ConfigAsset, compensationApiUrl, apiKey, requestTimeoutSeconds, appVersionOverride)
    void FindMistakes(Mistakes&) const;

private:
    bool IsPrivate() const;  // whether requests are encrypted on their way: they hold the key and the player's id
};

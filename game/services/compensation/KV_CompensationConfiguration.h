// Where the service is that grants compensations. Without an address nobody is asked.
#pragma once
#include "engine/object/ConfigAsset.h"

class KV_CompensationConfiguration : public ConfigAsset {
public:
    std::string compensationApiUrl;
    std::string apiKey;              // agreed with the service, if it wants one
    int requestTimeoutSeconds = 8;
    std::string appVersionOverride;  // told in place of the program's own

    const std::string& CompensationApiUrl() const { return compensationApiUrl; }
    const std::string& ApiKey() const { return apiKey; }
    int RequestTimeoutSeconds() const { return requestTimeoutSeconds; }
    bool HasApiKey() const;
    bool IsConfigured() const;
    std::string AppVersion() const;

    FIELDS(KV_CompensationConfiguration, ConfigAsset, compensationApiUrl, apiKey, requestTimeoutSeconds, appVersionOverride)
    void FindMistakes(Mistakes&) const;

private:
    bool IsPrivate() const;  // nobody on the way can read it: the key and the player's id travel there
};

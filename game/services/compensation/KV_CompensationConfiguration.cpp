#include "game/services/compensation/KV_CompensationConfiguration.h"
#include "engine/data/Registry.h"
#include "engine/system/Application.h"
#include "game/core/library/Utility.h"

REGISTER(KV_CompensationConfiguration);

bool KV_CompensationConfiguration::HasApiKey() const { return !Utility::IsBlank(apiKey); }
bool KV_CompensationConfiguration::IsPrivate() const { return compensationApiUrl.starts_with("https://") || compensationApiUrl.starts_with("local://"); }
bool KV_CompensationConfiguration::IsConfigured() const { return IsPrivate(); }

std::string KV_CompensationConfiguration::AppVersion() const {
    return Utility::IsBlank(appVersionOverride) ? std::string(Application::version) : appVersionOverride;
}

void KV_CompensationConfiguration::FindMistakes(Mistakes& mistakes) const {
    if (!Utility::IsBlank(compensationApiUrl) && !IsPrivate())
        mistakes.Add("compensationApiUrl", "begins with https://, so that nobody else can read what is asked");
}

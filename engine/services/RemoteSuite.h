// Remote configuration, with the event analytics, crash reports and messages that come in the same suite. The values of
// its "server" are content/services/remote.json; what was activated stays for later runs.
#pragma once
#include "engine/services/Service.h"
#include "engine/shared/Event.h"

enum class RemoteSource { Static, Default, Remote };

struct RemoteValue {
    std::string text;
    RemoteSource source = RemoteSource::Static;

    double GetNumber() const;  // throws for what is no number
    bool GetBool() const;      // "1", "true", "t", "yes", "y" and "on", in upper or lower case
};

class RemoteValues : public ConfigAsset {
public:
    OrderedMap<std::string, std::string> values;
    FIELDS(RemoteValues, ConfigAsset, values)
};

class RemoteSuite {
public:
    RemoteSuite() { Services::Read("remote", activated); }

    Task<> CheckDependencies();  // fails when the suite can't run on this device
    void SetAnalyticsEnabled(bool isOn) { isAnalyticsOn = isOn; }
    void SetUserId(std::string id) { userId = std::move(id); }
    void SetCrashUserId(std::string) {}
    void SetUserProperty(const std::string& name, std::string value);
    void LogEvent(const std::string& name, const ReportValues& = {});  // goes to Reports as "suite"

    Event<std::string> OnMessageReceived;

    Task<> SetDefaults(OrderedMap<std::string, std::string> values);
    Task<> Fetch(double cacheSeconds = 0);
    Task<bool> Activate();  // true when there was something new
    RemoteValue GetValue(const std::string& key) const;
    std::vector<std::string> GetKeys() const;  // of remote values

private:
    OrderedMap<std::string, std::string> defaults, fetched, activated;
    std::string userId;
    bool isAnalyticsOn = true;
};

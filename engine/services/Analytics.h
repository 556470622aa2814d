// Analytics: services that are only told what happens in the game. The stand-ins add it to Reports, where it can be read.
#pragma once
#include "engine/services/Service.h"

enum class ProgressionStatus { Start, Complete, Fail };
enum class ResourceFlow { Source, Sink };
enum class AdAction { Clicked, Show, FailedShow, RewardReceived, Request, Loaded };
enum class AdType { Video, RewardedVideo, Playable, Interstitial, OfferWall, Banner };
NAMES(ProgressionStatus, Start, Complete, Fail)
NAMES(ResourceFlow, Source, Sink)
NAMES(AdAction, Clicked, Show, FailedShow, RewardReceived, Request, Loaded)
NAMES(AdType, Video, RewardedVideo, Playable, Interstitial, OfferWall, Banner)

/// Events that designers define. They go to Reports as "design", under their own names.
class DesignEvents {
public:
    std::vector<std::string> resourceCurrencies, resourceItemTypes;  // those it accepts
    std::string customDimension01;

    void SetCustomId(std::string id) { customId = std::move(id); }
    void Initialize();
    bool IsInitialized() const { return isInitialized; }

    void Design(const std::string& name, std::optional<double> value = {}, const ReportValues& fields = {});
    void Progression(ProgressionStatus, const std::array<std::string, 3>& parts, std::optional<int> score = {}, const ReportValues& fields = {});
    void Resource(ResourceFlow, const std::string& currency, double amount, const std::string& itemType, const std::string& itemId,
                  const ReportValues& fields = {});
    void Ad(AdAction, AdType, const std::string& sdkName, const std::string& placement, const ReportValues& fields = {});
    void Business(const std::string& currency, int amountInCents, const std::string& itemType, const std::string& itemId,
                  const std::string& cartType);

    bool AreRemoteConfigsReady() const { return isInitialized; }
    std::string GetRemoteConfig(const std::string& key, const std::string& otherwise) const;

private:
    std::string customId;
    bool isInitialized = false;
};

/// Collects events, and properties of the player that hold for all later events. They go to Reports as "collector".
class EventCollector {
public:
    /// Calls `ready` before it returns. Doesn't call it without an address and a key, unless "--reports" writes the reports to a file.
    void Initialize(const std::string& endpoint, const std::string& apiKey, const std::function<void()>& ready);
    void Record(const std::string& name, const ReportValues&);
    void SetCommonProperties(const ReportValues&);  // reports those that changed, as "common properties"

private:
    ReportValues common;
};

/// Finds out which ad or link has brought the player to the game. Its events go to Reports as "attribution".
class Attribution {
public:
    using Attributes = OrderedMap<std::string, std::string>;
    struct AdRevenue {
        std::string platform, currency = "USD", network, format, unit, placement, userId;
        double revenue = 0;
    };

    std::function<void(const Attributes&)> onInstallAttribution;    // of this device; one handler
    std::function<void(const std::string& link)> onDeferredDeepLink;

    Task<> Initialize();  // then calls both handlers, if InstallSettings has values for them
    bool IsInitialized() const { return isInitialized; }
    void SetCustomUserId(std::string id) { userId = std::move(id); }
    const std::string& GetCustomUserId() const { return userId; }

    void Send(const std::string& name, const Attributes& = {});
    void SendRevenue(const std::string& name, const std::string& currency, double amount, const Attributes& = {});
    void SendAdRevenue(const AdRevenue&);

private:
    std::string userId;
    bool isInitialized = false;
};

/// What the stand-ins for attribution and design events answer.
class InstallSettings : public ConfigAsset {
public:
    OrderedMap<std::string, std::string> attribution;
    std::string deferredDeepLink;
    OrderedMap<std::string, std::string> designConfigs;  // remote values of the design events' service
    FIELDS(InstallSettings, ConfigAsset, attribution, deferredDeepLink, designConfigs)
};

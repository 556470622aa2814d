/*
 * Turns calls about game events into named entries with values and adds them to Reports under one
 * of three channels: design, collector or attribution. Most methods build their own values first
 * and then merge the caller's fields over them. Answers that would come from a service, such as
 * remote configs and the install's attribution, are taken from the first InstallSettings asset, if
 * there is one. Sending an event doesn't depend on an earlier Initialize.
 */
#include "engine/services/Analytics.h"
#include "engine/data/Content.h"
#include "engine/system/Log.h"

REGISTER(InstallSettings);

// ListNames hands over the names as one text and the values as a pack in the same order. TakeName
// is called for each value, matching or not, so that both advance together: for Sink, "Source" is
// taken and dropped, then "Sink" is kept. A value outside the list gives an empty text.
template <class Enum>
static std::string NameOfValue(Enum value) {
    std::string found;
    auto find = [&](std::string_view names, auto... values) { ((values == value ? void(found = TakeName(names)) : void(TakeName(names))), ...); };
    ListNames(value, find);
    return found;
}

// For a key in both, `more` wins: a caller's field "value" replaces the number passed to Design.
static ReportValues Merge(ReportValues values, const ReportValues& more) {
    for (auto& [key, value] : more.entries) values[key] = value;
    return values;
}

// Null if the content has no such asset; callers must check.
static const InstallSettings* FindInstall() {
    auto all = Statics<Content>().All<InstallSettings>();
    return all.empty() ? nullptr : all.front();
}

// ---- design events ----

void DesignEvents::Initialize() { isInitialized = true; }

void DesignEvents::Design(const std::string& name, std::optional<double> value, const ReportValues& fields) {
    ReportValues values;
    // Without a number the key is left out, so that a missing value can be told from 0.
    if (value) values["value"] = *value;
    Reports::Add({"design", name, Merge(values, fields)});
}
void DesignEvents::Progression(ProgressionStatus status, const std::array<std::string, 3>& parts, std::optional<int> score,
                               const ReportValues& fields) {
    std::string name = NameOfValue(status);
    // Empty parts leave no colon behind: Complete with "world1", "" and "boss" becomes
    // "Complete:world1:boss".
    for (auto& part : parts) if (!part.empty()) name += ":" + part;
    ReportValues values;
    if (score) values["score"] = std::int64_t(*score);
    Reports::Add({"design", name, Merge(values, fields)});
}
void DesignEvents::Resource(ResourceFlow flow, const std::string& currency, double amount, const std::string& itemType,
                            const std::string& itemId, const ReportValues& fields) {
    ReportValues values;
    values["amount"] = amount;
    // All four parts keep their place, even empty ones: "Sink:gems:shop:sword".
    Reports::Add({"design", fmt::format("{}:{}:{}:{}", NameOfValue(flow), currency, itemType, itemId), Merge(values, fields)});
}
void DesignEvents::Ad(AdAction action, AdType type, const std::string& sdkName, const std::string& placement, const ReportValues& fields) {
    ReportValues values;
    values["sdk"] = sdkName;
    values["placement"] = placement;
    // The name holds only the action and the type, as in "Clicked:Banner"; the network and the
    // placement are values.
    Reports::Add({"design", fmt::format("{}:{}", NameOfValue(action), NameOfValue(type)), Merge(values, fields)});
}
void DesignEvents::Business(const std::string& currency, int amountInCents, const std::string& itemType, const std::string& itemId,
                            const std::string& cartType) {
    ReportValues values;
    values["currency"] = currency;
    // Stays in whole cents: 499 for a price of 4.99.
    values["amount"] = std::int64_t(amountInCents);
    values["cart"] = cartType;
    Reports::Add({"design", fmt::format("{}:{}", itemType, itemId), values});
}
std::string DesignEvents::GetRemoteConfig(const std::string& key, const std::string& otherwise) const {
    auto* install = FindInstall();
    // Falls back to `otherwise` both without an asset and without the key. An empty configured
    // text is still returned as it is.
    auto* value = install ? install->designConfigs.Find(key) : nullptr;
    return value ? *value : otherwise;
}

// ---- the event collector ----

void EventCollector::Initialize(const std::string& endpoint, const std::string& apiKey, const std::function<void()>& ready) {
    // Nothing is remembered here, so Record works whether or not `ready` was called.
    if ((endpoint.empty() || apiKey.empty()) && !Reports::AreWritten()) return;
    if (ready) ready();
}
void EventCollector::Record(const std::string& name, const ReportValues& values) { Reports::Add({"collector", name, values}); }
void EventCollector::SetCommonProperties(const ReportValues& values) {
    ReportValues changed;
    for (auto& [key, value] : values.entries) {
        auto* known = common.Find(key);
        // If level 3 is known and level 3 and coins 5 are set, only the coins are reported.
        // Properties that are missing from the call keep their last value.
        if (!known || *known != value) changed[key] = common[key] = value;
    }
    if (!changed.entries.empty()) Reports::Add({"collector", "common properties", changed});
}

// ---- attribution ----

Task<> Attribution::Initialize() {
    co_await Services::Reply("attribution.initialize");
    // Set before the handlers run, so they already see the service as initialized. If the request
    // fails, its error goes to the caller, and neither the flag nor the handlers are reached.
    isInitialized = true;
    auto* install = FindInstall();
    if (!install) co_return;
    // A handler that isn't set by now is skipped, so both should be set before Initialize.
    if (onInstallAttribution && !install->attribution.entries.empty()) onInstallAttribution(install->attribution);
    if (onDeferredDeepLink && !install->deferredDeepLink.empty()) onDeferredDeepLink(install->deferredDeepLink);
}

// Copies the texts into report values, so that Merge and Reports can take them.
static ReportValues FromAttributes(const Attribution::Attributes& attributes) {
    ReportValues values;
    for (auto& [key, value] : attributes.entries) values[key] = value;
    return values;
}
void Attribution::Send(const std::string& name, const Attributes& attributes) {
    Reports::Add({"attribution", name, FromAttributes(attributes)});
}
void Attribution::SendRevenue(const std::string& name, const std::string& currency, double amount, const Attributes& attributes) {
    ReportValues values;
    values["currency"] = currency;
    values["amount"] = amount;
    // Attributes named "currency" or "amount" would replace the arguments.
    Reports::Add({"attribution", name, Merge(values, FromAttributes(attributes))});
}
void Attribution::SendAdRevenue(const AdRevenue& paid) {
    ReportValues values;
    values["platform"] = paid.platform;
    values["currency"] = paid.currency;
    values["revenue"] = paid.revenue;
    values["network"] = paid.network;
    values["format"] = paid.format;
    values["unit"] = paid.unit;
    values["placement"] = paid.placement;
    // Comes from the caller's record; the id from SetCustomUserId isn't filled in here.
    if (!paid.userId.empty()) values["user_id"] = paid.userId;
    Reports::Add({"attribution", "ad revenue", values});
}

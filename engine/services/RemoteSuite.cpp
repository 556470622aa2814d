/*
 * Holds configuration in layers, and lets fetched values take effect only when asked. Fetch
 * gathers the values of the RemoteValues assets, Activate makes them the current ones, and
 * GetValue looks there first and then in the defaults. Until Activate, a fetch changes nothing
 * that GetValue returns.
 */
#include "engine/services/RemoteSuite.h"
#include "engine/data/Content.h"
#include "engine/object/Contains.h"
#include <charconv>

REGISTER(RemoteValues);

double RemoteValue::GetNumber() const {
    double number = 0;
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    // The whole text must be a number: "12" passes, while "12px" stops short of the end and
    // throws, as does an empty text.
    if (error != std::errc() || end != text.data() + text.size()) throw std::invalid_argument(fmt::format("\"{}\" is no number", text));
    return number;
}
bool RemoteValue::GetBool() const {
    std::string word = text;
    for (char& letter : word) if (letter >= 'A' && letter <= 'Z') letter = char(letter - 'A' + 'a');
    constexpr std::array<std::string_view, 6> yes{"1", "true", "t", "yes", "y", "on"};
    return Contains(yes, word);
}

Task<> RemoteSuite::CheckDependencies() { co_await Services::Reply("suite.dependencies"); }

void RemoteSuite::SetUserProperty(const std::string& name, std::string value) {
    ReportValues values;
    values["value"] = std::move(value);
    if (isAnalyticsOn) Reports::Add({"suite", "user property " + name, values});
}
void RemoteSuite::LogEvent(const std::string& name, const ReportValues& values) {
    if (isAnalyticsOn) Reports::Add({"suite", name, values});
}

Task<> RemoteSuite::SetDefaults(OrderedMap<std::string, std::string> values) {
    co_await Services::Reply("suite.defaults");
    defaults = std::move(values);
}
Task<> RemoteSuite::Fetch(double) {
    co_await Services::Reply("suite.fetch");
    // Emptied first, so that a key which is no longer in the assets goes away.
    fetched.entries.clear();
    for (auto* known : Statics<Content>().All<RemoteValues>())
        for (auto& [key, value] : known->values.entries) fetched[key] = value;
}
Task<bool> RemoteSuite::Activate() {
    co_await Services::Reply("suite.activate");
    // What is activated may come from an earlier run, so fetching the same values again gives
    // false and saves nothing.
    bool isNew = !(fetched == activated);
    activated = fetched;
    if (isNew) Services::Keep("remote", activated);
    co_return isNew;
}

RemoteValue RemoteSuite::GetValue(const std::string& key) const {
    if (auto* value = activated.Find(key)) return {*value, RemoteSource::Remote};
    if (auto* value = defaults.Find(key)) return {*value, RemoteSource::Default};
    // An unknown key gives an empty text, for which GetBool is false and GetNumber throws.
    return {};
}
std::vector<std::string> RemoteSuite::GetKeys() const {
    std::vector<std::string> keys;
    for (auto& [key, value] : activated.entries) keys.push_back(key);
    return keys;
}

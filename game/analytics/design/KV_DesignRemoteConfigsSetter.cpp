/*
 * Polls each frame until the remote values are ready or the waiting time has run out. Either way
 * Check then passes one text per initializer to Apply, which parses it by type and calls what is
 * wired, and onComplete follows last.
 */
#include "game/analytics/design/KV_DesignRemoteConfigsSetter.h"
#include "engine/services/Analytics.h"
#include "engine/system/Log.h"
#include <charconv>

namespace Kestrov::Analytics {

REGISTER_AS(KV_DesignRemoteConfigsSetter, KV_DesignRemoteConfigsSetter);

struct RemoteConfigWarning {
    bool wasSent = false;
};

/// Returns the number, if the whole text is one.
template <class Number>
static std::optional<Number> ParseConfig(const std::string& text) {
    Number number{};
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    // Both tests are needed: "12abc" gives 12 without an error, but the end then stands before the
    // "a".
    return error == std::errc() && end == text.data() + text.size() ? std::optional(number) : std::nullopt;
}

void RemoteConfigInitializer::Apply(const std::string& text) const {
    switch (type) {
        case ConfigType::String: return initializeString.Invoke(text);
        case ConfigType::Bool: return initializeBool.Invoke(text == "true");
        case ConfigType::Int:
            if (auto number = ParseConfig<int>(text)) initializeInt.Invoke(*number);
            return;
        case ConfigType::Float:
            // from_chars would also take "-1", "1e5" or "inf", so only digits and points get
            // through to it.
            if (text.find_first_not_of("0123456789.") != text.npos) return;
            if (auto number = ParseConfig<float>(text)) initializeFloat.Invoke(*number);
    }
}

void KV_DesignRemoteConfigsSetter::OnFrame() {
    if (Statics<DesignEvents>().AreRemoteConfigsReady()) return Check();
    time += Time::UnscaledDelta();
    if (time <= maxWaitTimeForInitialization) return;
    // The flag is shared by all setters, so only the first one to time out warns.
    if (!std::exchange(Statics<RemoteConfigWarning>().wasSent, true)) Log::Warning("KV: GA Remote Configs not connected.");
    Check();
}

void KV_DesignRemoteConfigsSetter::Check() {
    SetEnabled(false);
    for (auto& one : initializers) one->Apply(Statics<DesignEvents>().GetRemoteConfig(one->key, one->defaultValue));
    onComplete.Invoke();
}

}  // namespace Kestrov::Analytics

// Passes remote values from the service for design events to the calls that content has wired, once the service has them. If it doesn't
// answer in time, the default values are passed.
#pragma once
#include "engine/object/Component.h"
#include "engine/shared/CallList.h"

namespace Kestrov::Analytics {

enum class ConfigType { String, Int, Float, Bool };
NAMES(ConfigType, String, Int, Float, Bool)

struct RemoteConfigInitializer {
    ConfigType type = ConfigType::String;
    std::string key, defaultValue;
    CallList<std::string> initializeString;
    CallList<int> initializeInt;
    CallList<float> initializeFloat;  // unsigned numbers only: -1 is ignored
    CallList<bool> initializeBool;    // true only for "true"
    FIELDS(RemoteConfigInitializer, NoBase, type, key, defaultValue, initializeString, initializeInt, initializeFloat, initializeBool)

    void Apply(const std::string& text) const;
};

class KV_DesignRemoteConfigsSetter : public Component {
public:
    float maxWaitTimeForInitialization = 5;  // seconds
    std::vector<std::shared_ptr<RemoteConfigInitializer>> initializers;
    CallList<> onComplete;
    FIELDS(KV_DesignRemoteConfigsSetter, Component, maxWaitTimeForInitialization, initializers, onComplete)

protected:
    void OnFrame() override;

private:
    void Check();
    float time = 0;
};

}  // namespace Kestrov::Analytics

// Hands values of the design events' service to whom designers choose, once it has them. When it doesn't answer in time, everybody
// gets his default.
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
    CallList<float> initializeFloat;  // no sign: -1 is left out
    CallList<bool> initializeBool;    // "true", and nothing else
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

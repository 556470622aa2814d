// Copies remote values into the variables of the same names. If the server has no value, a variable gets its initial one; those
// that the game itself may have changed, such as the switches of notifications, keep their current value. If the server was too
// slow and no earlier run has fetched a value, nothing changes.
#pragma once
#include "engine/shared/SharedList.h"

struct RemoteValue;

struct KV_ServiceSuiteRemoteVariables {
    static bool IsCurrentValueFallback(std::string_view key);

    // Numbers that can't be parsed throw; other invalid values are ignored.
    static void Apply(const std::vector<Ref<SharedInt>>&);
    static void Apply(const std::vector<Ref<SharedFloat>>&);
    static void Apply(const std::vector<Ref<SharedDouble>>&);
    static void Apply(const std::vector<Ref<SharedBool>>&);
    static void Apply(const std::vector<Ref<SharedString>>&);
    static void Apply(SharedIntList&, const std::string& text);  // "3,4"; ignored if any part is invalid
};

// How a value from afar gets into the variable of its name. Where the server says nothing a variable has its initial value; only
// what the game itself may have changed before, such as the switches of the notifications, stays as it is. So does all that
// no run has heard of yet when the server is too slow to say anything.
#pragma once
#include "engine/shared/SharedList.h"

struct RemoteValue;

struct KV_ServiceSuiteRemoteVariables {
    static bool IsCurrentValueFallback(std::string_view key);

    // A number that can't be one throws; any other wrong value is passed over.
    static void Apply(const std::vector<Ref<SharedInt>>&);
    static void Apply(const std::vector<Ref<SharedFloat>>&);
    static void Apply(const std::vector<Ref<SharedDouble>>&);
    static void Apply(const std::vector<Ref<SharedBool>>&);
    static void Apply(const std::vector<Ref<SharedString>>&);
    static void Apply(SharedIntList&, const std::string& text);  // "3,4": all of it or nothing
};

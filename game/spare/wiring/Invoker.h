// Calls operations on its object by name after a delay in real time, which passes in a pause, too.
#pragma once
#include "engine/object/Component.h"
#include <map>

class Invoker : public Component {
public:
    void InvokeRealtime(std::string methodName, float time);
    /// Replaces an earlier repeating call of the same name.
    void InvokeRepeatingRealtime(std::string methodName, float time, float repeatRate);
    void CancelInvokeRealtime(const std::string& methodName);

    FIELDS(Invoker, Component)
    OPERATIONS(Invoker, InvokeRealtime, InvokeRepeatingRealtime, CancelInvokeRealtime)

private:
    Routine CallLater(std::string methodName, float time, float repeatRate);
    void Call(const std::string& methodName);

    std::map<std::string, Routines::Id> repeating;
};

/*
 * Runs each delayed call as a routine that waits in real time and then sends the operation's name
 * to the object.
 */
#include "game/spare/wiring/Invoker.h"
#include "engine/data/Registry.h"
#include "engine/system/Log.h"

REGISTER(Invoker);

// Its routine isn't kept in "repeating", so CancelInvokeRealtime() doesn't stop a single call.
void Invoker::InvokeRealtime(std::string methodName, float time) { StartRoutine(CallLater(std::move(methodName), time, 0)); }

void Invoker::InvokeRepeatingRealtime(std::string methodName, float time, float repeatRate) {
    // Must come first: once the entry is overwritten, the earlier routine's id is lost and it
    // can't be stopped.
    CancelInvokeRealtime(methodName);
    repeating[methodName] = StartRoutine(CallLater(methodName, time, repeatRate));
}
void Invoker::CancelInvokeRealtime(const std::string& methodName) {
    if (auto known = repeating.extract(methodName)) StopRoutine(known.mapped());
}

Routine Invoker::CallLater(std::string methodName, float time, float repeatRate) {
    co_await RealSeconds{double(time)};
    Call(methodName);
    // A rate of 0 or less ends the routine after the first call.
    while (repeatRate > 0) {
        co_await RealSeconds{double(repeatRate)};
        Call(methodName);
    }
}
void Invoker::Call(const std::string& methodName) {
    if (!GetObject().Send(methodName)) Log::Error("{}: nothing here has an operation \"{}\"", Describe(), methodName);
}

/*
 * Runs the wired calls in their order, each under its own guard, and passes over empty ones.
 */
#include "engine/shared/CallList.h"
#include "engine/system/Guarded.h"

void InvokeEach(std::vector<Call> calls, Argument* given, std::size_t count) {
    for (const Call& call : calls)
        if (call) Guarded("a call of " + call.Describe(), [&] { call.Invoke(given, count); });
}

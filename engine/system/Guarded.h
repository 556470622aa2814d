// Runs a function whose failure must not disturb its caller, such as a report. If it throws, that is logged, and the result is false.
//   Guarded("the report of a purchase", [&] { TellPurchase(product); });
// Raising an event needs no Guarded(): what its listeners throw never reaches the code that raises it.
#pragma once
#include "engine/system/Log.h"

template <class Does>
bool Guarded(std::string_view what, Does does) {
    try {
        does();
        return true;
    } catch (...) {
        Log::Error("{} failed: {}", what, MessageOf(std::current_exception()));
        return false;
    }
}

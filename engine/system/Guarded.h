// Does something whose failure must take nothing from anybody else, such as a report. It is logged, and the answer is false.
//   Guarded("the report of a purchase", [&] { TellPurchase(product); });
// To raise an event needs none: who listens to it can't fail whoever raises it.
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

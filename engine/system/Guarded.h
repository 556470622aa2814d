// Does something whose failure must take nothing from anybody else, such as telling listeners. It is logged, and the answer is false.
//   Guarded("a listener to purchases", [&] { PurchaseComplete.Raise(product); });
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

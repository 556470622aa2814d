// How design events format the values that they log and send.
#pragma once
#include "game/core/library/KV_Preferences.h"
#include <string>

namespace Kestrov::Analytics::KV_AnalyticsUtility {

inline const ::Color& Color() { return KV_Preferences::Asset().analyticsColor; }
std::string ColorString();  // "FF9534"
std::string GetFloatString(double);
std::string GetThreeDigits(int);  // 7 is 007

}

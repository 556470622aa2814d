/*
 * Converts the time to local time first, since the date can differ from the one in UTC.
 */
#include "game/core/time/DayText.h"
#include "engine/data/Fields.h"
#include "engine/text/EnumText.h"

enum class Month { January, February, March, April, May, June, July, August, September, October, November, December };
NAMES(Month, January, February, March, April, May, June, July, August, September, October, November, December)

std::string DayText(DateTime time) {
    auto day = time.ToLocal().GetParts();
    // The parts count months from 1 and the enum from 0, so December is Month(11).
    return EnumText<"Day">(Month(day.month - 1), day.day);
}

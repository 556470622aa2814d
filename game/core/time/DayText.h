// The day of the year as text in the player's language and time zone: "January 11", "11. Januar", "1月11日".
#pragma once
#include "engine/time/DateTime.h"

std::string DayText(DateTime);

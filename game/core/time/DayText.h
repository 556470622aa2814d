// A day of the year as the player's language writes it, by the clock on his wall: "January 11", "11. Januar", "1月11日".
#pragma once
#include "engine/time/DateTime.h"

std::string DayText(DateTime);

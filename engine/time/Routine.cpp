/*
 * Writes the message of a failure to the engine's log.
 */
#include "engine/time/Routine.h"
#include "engine/system/Log.h"

void LogFailure(std::string_view whose, std::exception_ptr failure) { Log::Error("{} failed: {}", whose, MessageOf(failure)); }

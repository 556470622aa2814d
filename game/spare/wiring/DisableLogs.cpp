/*
 * Translates logType into the log's least severity; Error, Assert and Exception all give
 * Severity::Error.
 */
#include "game/spare/wiring/DisableLogs.h"
#include "engine/data/Registry.h"
#include "engine/system/Log.h"

REGISTER(DisableLogs);

void DisableLogs::SetLogsLevel() {
    Log::SetLeast(logType == LogType::Log       ? Severity::Information
                  : logType == LogType::Warning ? Severity::Warning
                                                : Severity::Error);
}

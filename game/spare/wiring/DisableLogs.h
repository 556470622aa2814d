// Lets wired events reduce the log: SetLogsLevel() leaves only messages that are at least as severe as logType.
#pragma once
#include "game/core/events/KV_LifecycleEvents.h"

class DisableLogs : public KV_LifecycleEvents {
public:
    enum class LogType { Error, Assert, Warning, Log, Exception };

    LogType logType = LogType::Error;

    void SetLogsLevel();

    FIELDS(DisableLogs, KV_LifecycleEvents, logType)
    OPERATIONS(DisableLogs, SetLogsLevel)
};
NAMES(DisableLogs::LogType, Error, Assert, Warning, Log, Exception)

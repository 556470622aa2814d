// The log of the ad classes, silent unless it is switched on: AdLog::Level() = AdLog::LogLevel::All.
#pragma once
#include "engine/object/Statics.h"
#include "engine/system/Log.h"

class AdLog {
public:
    enum class LogLevel { All, WarnError, None };
    static constexpr std::string_view Prefix = "[AdLM] ->  ";

    static LogLevel& Level() { return Statics<Chosen>().level; }

    template <class... Values>
    static void Debug(fmt::format_string<Values...> text, Values&&... values) {
        if (Level() == LogLevel::All) Log::Info("{}{}", Prefix, fmt::format(text, std::forward<Values>(values)...));
    }
    template <class... Values>
    static void Warning(fmt::format_string<Values...> text, Values&&... values) {
        if (Level() != LogLevel::None) Log::Warning("{}{}", Prefix, fmt::format(text, std::forward<Values>(values)...));
    }
    template <class... Values>
    static void Error(fmt::format_string<Values...> text, Values&&... values) {
        if (Level() != LogLevel::None) Log::Error("{}{}", Prefix, fmt::format(text, std::forward<Values>(values)...));
    }

private:
    struct Chosen {
        LogLevel level = LogLevel::None;
    };
};

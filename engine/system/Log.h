// Messages for the developer. Errors are counted: a run of the game should end with none.
#pragma once
#include <fmt/core.h>
#include <exception>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

enum class Severity { Information, Warning, Error };

class Log {
public:
    template <class... Args>
    static void Info(fmt::format_string<Args...> text, Args&&... args) {
        Write(Severity::Information, fmt::format(text, std::forward<Args>(args)...));
    }
    template <class... Args>
    static void Warning(fmt::format_string<Args...> text, Args&&... args) {
        Write(Severity::Warning, fmt::format(text, std::forward<Args>(args)...));
    }
    template <class... Args>
    static void Error(fmt::format_string<Args...> text, Args&&... args) {
        Write(Severity::Error, fmt::format(text, std::forward<Args>(args)...));
    }
    static void Write(Severity, std::string_view text);

    /// Messages below this severity are not written. Errors are counted all the same.
    static void SetLeast(Severity);
    static int CountErrors();
};

/// Collects all messages while it exists, instead of writing and counting them. For tests that expect a message.
class LogCapture {
public:
    LogCapture();
    ~LogCapture();
    bool Has(std::string_view part) const;

    std::vector<std::pair<Severity, std::string>> lines;

private:
    LogCapture* outer;
};

/// The message of an exception, whatever was thrown.
std::string MessageOf(std::exception_ptr);

/*
 * Sends each message to the current LogCapture or else to stderr, counting errors only in the
 * second case. All functions share one LogState, made on first use.
 */
#include "engine/system/Log.h"
#include <cstdio>
#include <mutex>

// The log belongs to the process and not to the game: it must work before a game begins and after it ended.
namespace {
struct LogState {
    std::mutex lock;
    Severity least = Severity::Information;
    int errors = 0;
    LogCapture* capture = nullptr;
};
LogState& State() {
    static LogState state;
    return state;
}
}  // namespace

void Log::Write(Severity severity, std::string_view text) {
    LogState& state = State();
    std::lock_guard guard(state.lock);
    if (state.capture) {
        state.capture->lines.emplace_back(severity, std::string(text));
        return;
    }
    state.errors += severity == Severity::Error;
    if (severity < state.least) return;
    // Indexed by Severity, so the order must match the enumeration.
    static constexpr const char* marks[] = {"", "warning: ", "error: "};
    // The length is passed along because a string_view need not end in a zero.
    std::fprintf(stderr, "%s%.*s\n", marks[int(severity)], int(text.size()), text.data());
}

void Log::SetLeast(Severity severity) { State().least = severity; }
int Log::CountErrors() { return State().errors; }

// Remembers the capture it replaces, so captures can nest if they end in reverse order.
LogCapture::LogCapture() : outer(std::exchange(State().capture, this)) {}
LogCapture::~LogCapture() { State().capture = outer; }

bool LogCapture::Has(std::string_view part) const {
    for (auto& [severity, text] : lines)
        if (text.find(part) != text.npos) return true;
    return false;
}

// Rethrowing is how the type is found; the pointer must not be null.
std::string MessageOf(std::exception_ptr failure) {
    try {
        std::rethrow_exception(failure);
    } catch (const std::exception& error) {
        return error.what();
    } catch (...) {
        return "something that is no exception was thrown";
    }
}

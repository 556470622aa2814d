#include "game/core/time/InternetTime.h"
#include "engine/data/Content.h"
#include "engine/data/Registry.h"
#include "engine/net/Http.h"
#include "engine/time/Time.h"
#include <iomanip>
#include <sstream>

REGISTER(InternetTimeSettings);

/// Only asks over https://, since an answer over http:// could be forged.
static Task<HttpAnswer> AskForHeaders(double seconds) {
    auto all = Statics<Content>().All<InternetTimeSettings>();
    std::string address = all.empty() ? "" : all.front()->address;
    if (!address.starts_with("https://")) co_return HttpAnswer{.failure = HttpFailure::ConnectionError};
    co_return co_await Http::Send({.address = address, .seconds = seconds, .wantsBody = false});
}

/// The date in an answer's header. One before the game's first version, or many years after it, is a server's mistake.
static std::optional<DateTime> DateOf(const HttpAnswer& answer) {
    static const DateTime first = *DateTime::FromParts({2026}), last = *DateTime::FromParts({2036});
    std::tm date{};
    std::istringstream text(answer.GetHeader("Date"));
    if (!(text >> std::get_time(&date, "%a, %d %b %Y %H:%M:%S"))) return {};
    DateTime said = DateTime::FromUnixSeconds(double(timegm(&date)));
    return said >= first && said < last ? std::optional(said) : std::nullopt;
}

Task<std::optional<DateTime>> GameInternetTime::GetCurrentTimeAsync() {
    HttpAnswer answer = co_await AskForHeaders(requestTimeout);
    if (answer.status == 0) co_return std::nullopt;
    co_return DateOf(answer).value_or(Time::DeviceNow());
}

Task<std::optional<DateTime>> KV_InternetTime::GetCurrentTimeAsync() { co_return DateOf(co_await AskForHeaders(100)); }

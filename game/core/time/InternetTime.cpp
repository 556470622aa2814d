#include "game/core/time/InternetTime.h"
#include "engine/data/Content.h"
#include "engine/data/Registry.h"
#include "engine/net/Http.h"
#include "engine/time/Time.h"
#include <curl/curl.h>

REGISTER(InternetTimeSettings);

static Task<HttpAnswer> AskForHeaders(double seconds) {
    auto all = Statics<Content>().All<InternetTimeSettings>();
    std::string address = all.empty() ? "" : all.front()->address;
    if (address.empty()) co_return HttpAnswer{.failure = HttpFailure::ConnectionError};
    co_return co_await Http::Send({.address = address, .seconds = seconds, .wantsBody = false});
}

static std::optional<DateTime> DateOf(const HttpAnswer& answer) {
    time_t seconds = curl_getdate(answer.GetHeader("Date").c_str(), nullptr);
    return seconds < 0 ? std::nullopt : std::optional(DateTime::FromUnixSeconds(double(seconds)));
}

Task<std::optional<DateTime>> GameInternetTime::GetCurrentTimeAsync() {
    HttpAnswer answer = co_await AskForHeaders(requestTimeout);
    if (answer.status == 0) co_return std::nullopt;
    co_return DateOf(answer).value_or(Time::DeviceNow());
}

Task<std::optional<DateTime>> KV_InternetTime::GetCurrentTimeAsync() { co_return DateOf(co_await AskForHeaders(100)); }

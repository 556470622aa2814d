#include "engine/services/Sharing.h"
#include "engine/net/Http.h"
#include "engine/services/Prompts.h"
#include "engine/time/GameClock.h"
#include <SDL2/SDL.h>

Task<std::string> ReviewService::RequestReviewFlow() {
    co_await Services::Reply("review.request");
    co_return "review";
}
Task<> ReviewService::LaunchReviewFlow(std::string) {
    co_await Services::Reply("review.launch");
    int chosen = co_await ServicePrompts::Ask({"services.Rate", "services.InStore", {"services.Yes", "services.NotNow"}});
    ReportValues values;
    values["chosen"] = std::int64_t(chosen);
    Reports::Add({"device", "review", values});
}

/// In whatever program the device has for it. False: it has none.
static bool OpenOutside(const std::string& address) { return Statics<GameClock>().IsSimulated() || SDL_OpenURL(address.c_str()) == 0; }

Task<std::optional<std::string>> ShareSheet::Open() const {
    ReportValues values;
    values["recipient"] = recipient, values["subject"] = subject, values["text"] = text;
    for (auto& file : attachments) values["attachment"] = file;
    Reports::Add({"device", "share", values});
    return [](std::string mail) -> Task<std::optional<std::string>> {
        co_await Services::Reply("share.open");
        int chosen = co_await ServicePrompts::Ask({"services.Share", "services.ShareQuestion", {"services.Send", "services.Cancel"}});
        co_return chosen == 0 && OpenOutside(mail) ? std::optional<std::string>("mail") : std::nullopt;
    }(fmt::format("mailto:{}?subject={}&body={}", Http::Escape(recipient), Http::Escape(subject), Http::Escape(text)));
}

void OpenWebPage(const std::string& address) {
    ReportValues values;
    values["address"] = address;
    Reports::Add({"device", "web page", values});
    bool isWeb = address.starts_with("https://") || address.starts_with("http://");
    if (isWeb) OpenOutside(address);
}

void CopyToClipboard(const std::string& text) {
    ReportValues values;
    values["text"] = text;
    Reports::Add({"device", "clipboard", values});
    if (SDL_WasInit(SDL_INIT_VIDEO) && !Statics<GameClock>().IsSimulated()) SDL_SetClipboardText(text.c_str());
}

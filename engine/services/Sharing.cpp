/*
 * Carries out the ways out of the game, each with a report. The review and the share sheet wait
 * for Services::Reply() first, so scripted delays and failures apply to them, and then ask the
 * player through ServicePrompts. Web page and clipboard act at once. With a simulated clock no
 * outside program is started and the clipboard stays untouched, while the reports are still made.
 */
#include "engine/services/Sharing.h"
#include "engine/net/Http.h"
#include "engine/services/Prompts.h"
#include "engine/time/GameClock.h"
#include <SDL2/SDL.h>
#include <fmt/ranges.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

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

/// Opens the mail program. False if the device has none; if it hasn't answered after 3 s, that counts as success.
static Task<bool> OpenMail(std::string mail) {
    // A simulated run starts no process and takes the mail as opened.
    if (Statics<GameClock>().IsSimulated()) co_return true;
    char opener[] = "xdg-open", *words[] = {opener, mail.data(), nullptr};
    pid_t program = 0;
    if (posix_spawnp(&program, opener, nullptr, nullptr, words, environ) != 0) co_return false;
    int result = 0;
    // WNOHANG makes waitpid return 0 while the program still runs, so the game goes on drawing
    // frames between the checks. Once it has ended, only exit code 0 is a success.
    for (double limit = Time::Unscaled() + 3; Time::Unscaled() < limit; co_await NextFrame{})
        if (waitpid(program, &result, WNOHANG) != 0) co_return WIFEXITED(result) && WEXITSTATUS(result) == 0;
    co_return true;
}

Task<std::optional<std::string>> ShareSheet::Open() const {
    ReportValues values;
    values["recipient"] = recipient;
    values["subject"] = subject;
    values["text"] = text;
    if (!attachments.empty()) values["attachment"] = fmt::format("{}", fmt::join(attachments, ", "));
    Reports::Add({"device", "share", values});
    // Open() itself is no coroutine: the report is made at the call, and the address is built
    // before the first wait. The inner routine owns that string as its parameter and doesn't touch
    // the ShareSheet, which may be gone by then.
    return [](std::string mail) -> Task<std::optional<std::string>> {
        co_await Services::Reply("share.open");
        int chosen = co_await ServicePrompts::Ask({"services.Share", "services.ShareQuestion", {"services.Send", "services.Cancel"}});
        // The mail program is only started after the first choice, Send; Cancel and a failed start
        // both return none.
        co_return chosen == 0 && co_await OpenMail(std::move(mail)) ? std::optional<std::string>("mail") : std::nullopt;
    }(fmt::format("mailto:{}?subject={}&body={}", Http::Escape(recipient), Http::Escape(subject), Http::Escape(text)));
}

void OpenWebPage(const std::string& address) {
    ReportValues values;
    values["address"] = address;
    Reports::Add({"device", "web page", values});
    bool isWeb = address.starts_with("https://") || address.starts_with("http://");
    if (isWeb && !Statics<GameClock>().IsSimulated()) SDL_OpenURL(address.c_str());
}

void CopyToClipboard(const std::string& text) {
    ReportValues values;
    values["text"] = text;
    Reports::Add({"device", "clipboard", values});
    if (SDL_WasInit(SDL_INIT_VIDEO) && !Statics<GameClock>().IsSimulated()) SDL_SetClipboardText(text.c_str());
}

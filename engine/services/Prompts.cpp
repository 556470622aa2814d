#include "engine/services/Prompts.h"

namespace {
struct PromptOnScreen {
    std::optional<ServicePrompt> shown;
    std::shared_ptr<Answer<int>> choice;
    bool isDrawn = false;
};
}  // namespace

static Task<> EndPrompt(std::shared_ptr<Answer<int>> choice, double seconds, int answer) {
    co_await RealSeconds{seconds};
    choice->Give(answer);
}

Task<int> ServicePrompts::Ask(ServicePrompt prompt) {
    auto& screen = Statics<PromptOnScreen>();
    while (screen.shown) co_await NextFrame{};
    auto choice = screen.choice = std::make_shared<Answer<int>>();
    if (prompt.seconds > 0) EndPrompt(choice, double(prompt.seconds), ranOut);
    else if (!screen.isDrawn) EndPrompt(choice, 0.2, 0);
    screen.shown = std::move(prompt);
    int chosen = co_await *choice;
    screen.shown.reset();
    co_return chosen;
}

const ServicePrompt* ServicePrompts::GetShown() {
    auto& shown = Statics<PromptOnScreen>().shown;
    return shown ? &*shown : nullptr;
}
void ServicePrompts::Choose(int button) {
    auto& screen = Statics<PromptOnScreen>();
    if (screen.shown) std::shared_ptr(screen.choice)->Give(button);
}
void ServicePrompts::SetDrawn(bool isDrawn) { Statics<PromptOnScreen>().isDrawn = isDrawn; }

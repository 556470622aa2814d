/*
 * Shows one prompt at a time over the game and hands the chosen button back to whoever asked. Ask
 * waits until the screen is free, puts the prompt and a fresh Answer into the shared
 * PromptOnScreen, and sleeps until Choose or EndPrompt gives a result. Views read that state
 * through GetShown and sign on through SetDrawn, which tells Ask whether a button can be pressed
 * at all.
 */
#include "engine/services/Prompts.h"
#include "engine/data/Content.h"
#include "engine/data/Template.h"
#include "engine/object/World.h"
#include "engine/time/GameClock.h"

namespace {
struct PromptOnScreen {
    std::optional<ServicePrompt> shown;
    std::shared_ptr<Answer<int>> choice;
    double end = 0;
    int number = 0, drawers = 0;
    bool isPlayerThere = !Statics<GameClock>().IsSimulated();
};
}  // namespace

/// Makes the view in a headless run, too, so that prompts also cover the game for the scripted player.
void ServicePrompts::Prepare() {
    if (Statics<PromptOnScreen>().drawers > 0) return;
    if (auto* view = Statics<Content>().Find<Template>("ServicePrompt")) TheWorld().Keep(view->Instantiate());
}

bool ServicePrompts::IsPlayerThere() { return Statics<PromptOnScreen>().isPlayerThere; }
void ServicePrompts::SetPlayerThere() { Statics<PromptOnScreen>().isPlayerThere = true; }

static Task<> EndPrompt(std::shared_ptr<Answer<int>> choice, double seconds, int answer) {
    co_await RealSeconds{seconds};
    choice->Give(answer);
}

Task<int> ServicePrompts::Ask(ServicePrompt prompt) {
    auto& screen = Statics<PromptOnScreen>();
    while (screen.shown) co_await NextFrame{};
    Prepare();
    // EndPrompt gets this pointer rather than reading the shared one, so a timer that runs out
    // late gives to its own prompt's answer and not to the next one's.
    auto choice = screen.choice = std::make_shared<Answer<int>>();
    // A prompt of 12 seconds ends with ranOut after 12 real seconds. One of 0 seconds, without a
    // view or a player, gets button 0 after 0.2.
    if (prompt.seconds > 0) EndPrompt(choice, double(prompt.seconds), ranOut);
    else if (screen.drawers == 0 || !screen.isPlayerThere) EndPrompt(choice, 0.2, 0);
    screen.end = Time::Unscaled() + double(prompt.seconds);
    screen.shown = std::move(prompt);
    ++screen.number;
    int chosen = co_await *choice;
    screen.shown.reset();
    co_return chosen;
}

const ServicePrompt* ServicePrompts::GetShown() {
    auto& shown = Statics<PromptOnScreen>().shown;
    return shown ? &*shown : nullptr;
}
float ServicePrompts::GetTimeToAct() { return GetShown() ? 0 : Time::UnscaledDelta(); }
void ServicePrompts::Choose(int button) {
    auto& screen = Statics<PromptOnScreen>();
    // The copy holds the answer until Give returns, even if choice is replaced meanwhile.
    if (screen.shown) std::shared_ptr(screen.choice)->Give(button);
}
void ServicePrompts::SetDrawn(bool isDrawn) { Statics<PromptOnScreen>().drawers += isDrawn ? 1 : -1; }
int ServicePrompts::GetNumber() { return Statics<PromptOnScreen>().number; }
double ServicePrompts::GetSecondsLeft() { return std::max(Statics<PromptOnScreen>().end - Time::Unscaled(), 0.0); }

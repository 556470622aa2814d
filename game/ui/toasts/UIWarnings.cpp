#include "game/ui/toasts/UIWarnings.h"
#include "engine/data/Content.h"
#include "engine/system/Log.h"
#include "engine/ui/Label.h"
#include "engine/ui/letters/Typesetter.h"
#include "game/core/animations/KV_UtilityAnimations.h"
#include "game/facade/GameBoxHelper.h"
#include "game/ui/InterfaceBoard.h"
#include "game/ui/tabs/TabData.h"

REGISTER(UIWarnings);
REGISTER(UIWarning);
REGISTER_AS(SharedEvent<LocalizedString>, LocalizedStringEvent);

void UIWarnings::ShowWarn(std::string_view text, float seconds) {
    Log::Info("[UIWarnings] {}", text);
    if (auto* place = TheWorld().Find<UIWarnings>()) place->GetFor(text).Show(text, seconds);
}

void UIWarnings::ShowWarnTraining() {
    if (auto* place = TheWorld().Find<UIWarnings>()) ShowWarn(place->treeTraining.Get());
}

void UIWarnings::Withdraw(std::string_view text) {
    auto* place = TheWorld().Find<UIWarnings>();
    if (!place) return;
    for (auto& one : place->made) if (one->GetObject().IsActiveSelf() && one->text->GetText() == text) one->Leave();
}

void UIWarnings::OnFirstFrame() {
    if (showWarnString) showWarnString->Register(this, [](const std::string& text) { ShowWarn(text); });
    showMessage->Register(this, [](const LocalizedString& text) { ShowWarn(text.Get()); });
    TheInterface().onOpenWindow->Register(this, &UIWarnings::Clear);
    for (auto* section : Statics<Content>().All<TabData>()) section->OnOpen.Register(this, &UIWarnings::Clear);
}

/// They spoke of what lay there before.
void UIWarnings::Clear() {
    for (auto& one : made) if (one->GetObject().IsActiveSelf()) one->Leave();
}

UIWarning& UIWarnings::GetFor(std::string_view text) {
    for (auto& one : made) if (one->GetObject().IsActiveSelf() && one->text->GetText() == text) return *one;
    for (auto& one : made) if (!one->GetObject().IsActiveSelf()) return *one;
    return *made.emplace_back(templateWarning->Instantiate(content.Get()).Get<UIWarning>());
}

void UIWarning::Show(std::string_view message, float seconds) {
    GameBoxHelper::StartVibration(vibrationFeedback);
    bool isThere = GetObject().IsActiveSelf();
    if (!isThere) GetObject().MoveToFront();
    GetObject().SetActive(true);
    text->SetText(std::string(message));
    if (isThere) panel->Punch();
    else panel->PopIn();
    leaving.Kill();
    leaving = After(this, std::max(seconds, GetSecondsToRead()), Clock::Real, [this] { panel->PopOut(); });
}

void UIWarning::Leave() {
    leaving.Kill();
    panel->PopOut();
}

/// By its width, since a broad letter of the East says more than two narrow ones.
float UIWarning::GetSecondsToRead() const {
    constexpr float noticing = 0.8f, perSecond = 9;
    return noticing + text->GetLines().text->width / perSecond;
}

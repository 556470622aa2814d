#include "game/level/hud/UILosePanel.h"
#include "engine/data/Registry.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "game/core/RunBoard.h"
#include "game/core/animations/KV_Sequence.h"
#include "game/level/BattleBoard.h"

REGISTER(UILosePanel);

void UILosePanel::OnFirstFrame() {
    TheRun().onLevelLose->Register(this, &UILosePanel::OpenLose);
    TheBattle().finishEndPanel->Register(this, &UILosePanel::FinishEndPanel);
    gotItButton->onClick.Register(this, &UILosePanel::RestartLevel);
}

/// The share of the level that the player has done, in steps of 10 percent, and never all of it.
std::string UILosePanel::GetProgressTitle() const {
    if (TheBattle().missBoss->GetValue()) return "99%";
    int tens = int(TheBattle().levelProgress->GetValue() * 10);
    return fmt::format("{}%", std::clamp(tens, 1, 9) * 10);
}

void UILosePanel::OpenLose() {
    blockInput->SetActive(true);
    After(this, 0.3f, Clock::Real, [this] { ShowLose(); });
}

void UILosePanel::ShowLose() {
    blockInput->SetActive(false);
    fillBarReset.Kill();
    fillBarButton->SetFill(0);
    endingPanel = false;
    headline->SetLocalized(TheBattle().heroHealthShare->GetValue() > 0 ? LOC_TimeUp : LOC_Lost);
    percentText->SetText(GetProgressTitle());
    ofLevel->SetText(fmt::format("{} {}", LOC_OfTheLevel.Get(), TheRun().Level()));
    panelLose->SetActive(true);
    loseOpenAnimation->Play();
}

void UILosePanel::OnShowGotItButton() {
    fillBarReset.Kill();
    fillBarReset = Tween::Count(this, 0.f, 1.f, timeToRestartLevel, Clock::Scaled, [this](float share) { fillBarButton->SetFill(share); })
                       .SetEase(Ease::Linear).OnComplete(this, &UILosePanel::RestartLevel);
}

void UILosePanel::RestartLevel() {
    if (!endingPanel && !TheBattle().stopEndPanel->GetValue()) CloseLose();
}
void UILosePanel::FinishEndPanel() {
    if (!endingPanel && panelLose->IsActive()) CloseLose();
}
void UILosePanel::CloseLose() {
    endingPanel = true;
    fillBarReset.Kill();
    loseOpenAnimation->Stop();
    loseCloseAnimation->Play();
    TheRun().requestRestartLevel->Raise();
}

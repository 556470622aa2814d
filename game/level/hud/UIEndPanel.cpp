#include "game/level/hud/UIEndPanel.h"
#include "engine/data/Registry.h"
#include "engine/ui/Button.h"
#include "engine/ui/Element.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "game/core/economy/KV_Currency.h"
#include "game/core/numbers/KV_KiloFormat.h"
#include "game/core/registry/GameBoxHelper.h"

REGISTER(UIEndPanel);

void UIEndPanel::OnFirstFrame() {
    openLevelWin->Register(this, [this] { After(this, delayWinPanel, Clock::Real, [this] { OpenWin(); }); });
    openLevelLose->Register(this, [this] { After(this, delayWinPanel, Clock::Real, [this] { OpenLose(); }); });
    if (nextButton) nextButton->onClick.Register(this, &UIEndPanel::RequestNewLevel);
    if (gotItButton) gotItButton->onClick.Register(this, &UIEndPanel::RestartLevel);
}

static void PopIn(SceneObject& panel) {
    panel.SetActive(true);
    panel.SetLocalScale(Vector3(0.6f));
    Tween::Scale(panel, 1, 0.35f, Clock::Real).SetEase(Ease::OutBack);
}

void UIEndPanel::OpenWin() {
    isEnding = false;
    ReceiveAward(1);
    if (levelText) levelText->SetText(std::to_string(currentLevel->GetValue()));
    if (awardText) awardText->SetText(KV_KiloFormat::FormatNumber(awardValue->GetValue().Value, false));
    if (awardIcon) awardIcon->SetSprite(GameBoxHelper::GetCurrency(awardValue->GetValue().Currency)->Icon());
    PopIn(*panelWin);
    countdown = After(this, timeToNextLevel, Clock::Real, [this] { if (!stopEndPanel || !stopEndPanel->GetValue()) RequestNewLevel(); });
}

void UIEndPanel::ReceiveAward(int multiplier) {
    Award award = awardValue->GetValue();
    GameBoxHelper::SendInfoEarn(award.Currency, award.Value * float(multiplier), "level_end", "level_win", "reward");
    if (auto wallet = GameBoxHelper::GetCurrency(award.Currency)) wallet->Earn(award.Value * float(multiplier));
}

void UIEndPanel::RequestNewLevel() {
    if (std::exchange(isEnding, true)) return;
    if (countdown) countdown->Kill();
    panelWin->SetActive(false);
    requestNextLevel->Raise();
}

/// In tens, and never all of it.
std::string UIEndPanel::GetProgress() const {
    if (missBoss && missBoss->GetValue()) return "99%";
    int tens = int(porcentageCompleted->GetValue() * 10);
    return fmt::format("{}%", std::clamp(tens, 1, 9) * 10);
}

void UIEndPanel::OpenLose() {
    isEnding = false;
    if (percentText) percentText->SetText(GetProgress());
    if (ofLevel) ofLevel->SetText(std::to_string(currentLevel->GetValue()));
    PopIn(*panelLose);
    countdown = Tween::Count(this, 0.f, 1.f, timeToRestartLevel, Clock::Scaled, [this](float share) { if (fillBarButton) fillBarButton->SetPart(share); })
                    .SetEase(Ease::Linear).OnComplete(this, &UIEndPanel::RestartLevel);
}

void UIEndPanel::RestartLevel() {
    if (isEnding || (stopEndPanel && stopEndPanel->GetValue())) return;
    isEnding = true;
    if (countdown) countdown->Kill();
    panelLose->SetActive(false);
    requestRestartLevel->Raise();
}

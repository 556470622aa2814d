#include "game/level/hud/UIEndPanel.h"
#include "engine/data/Registry.h"
#include "engine/ui/Button.h"
#include "engine/ui/Element.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "game/ads/rewards/RewardManager.h"
#include "game/core/RunBoard.h"
#include "game/core/animations/KV_Sequence.h"
#include "game/core/animations/KV_UtilityAnimations.h"
#include "game/core/economy/KV_Currency.h"
#include "game/core/numbers/KV_KiloFormat.h"
#include "game/facade/GameBoxHelper.h"
#include "game/hero/PassiveSkillValues.h"
#include "game/level/BattleBoard.h"
#include "game/level/hud/UIMultiplierButton.h"
#include "game/level/run/LevelMultiplierManager.h"

REGISTER(UIEndPanel);

static constexpr int awardDrops = 5;

void UIEndPanel::OnFirstFrame() {
    levelMultiplierManager->Initialize();
    TheRun().onLevelWin->Register(this, &UIEndPanel::OpenWin);
    hideWinPanel->Register(this, &UIEndPanel::RequestNewLevel);
    TheRun().beforeLoadingLevel->Register(this, &UIEndPanel::GiveWay);
    factorTokenArrived->Register(this, &UIEndPanel::OnEndDropLevelMultiplier);
    if (nextButton) nextButton->onClick.Register(this, [this] { if (!RewardManager::IsWatching()) RequestNewLevel(); });  // else the video that loads were for nothing
}

float UIEndPanel::BaseAward() const {
    bool hasBonus = PS_BSS_KLL_ING_BON && PS_BSS_KLL_ING_BON->Active();
    return TheBattle().levelAward->GetValue().Value + (hasBonus ? PS_BSS_KLL_ING_BON->X() : 0);
}
void UIEndPanel::ShowAward(float value) { if (awardText) awardText->SetText(KV_KiloFormat::FormatNumber(value, false)); }
std::string UIEndPanel::AwardText(int multiplier) const {
    return GameBoxHelper::GetEmoji(TheBattle().levelAward->GetValue().Currency) + KV_KiloFormat::FormatNumber(BaseAward() * float(multiplier), false);
}
void UIEndPanel::ShowMultiplierButton(bool isShown) { multiplierButton->GetObject().SetActive(isShown); }

bool UIEndPanel::CanUseMultiplierButton() const {
    if (TheRun().currentLevel->GetValue() < startCanMultiply) return false;
    return multiplierButton->offer.CanTake();
}

void UIEndPanel::OpenWin() {
    isSettled = isLeaving = false;
    goingOn.Kill();  // of the last level, which he has left by himself
    EarnAward(BaseAward(), "level_win");  // with the win itself: whoever ends the game now has the level and the award
    if (levelText) levelText->SetLocalized(LOC_Level, TheRun().currentLevel->GetValue());
    if (awardIcon) awardIcon->SetIcon(std::string(EnumName(TheBattle().levelAward->GetValue().Currency)));
    ShowAward(BaseAward());
    ShowMultiplierButton(CanUseMultiplierButton());
    if (awardToTake) awardToTake->SetText(AwardText(1));
    multiplierButton->SetAward([this](int multiplier) { return AwardText(multiplier); });
    multiplierButton->ResetDefault();
    buttonLevelMultiplier->GetObject().SetActive(false);
    After(this, delayWinPanel, Clock::Real, [this] { ShowWin(); });
}

void UIEndPanel::ShowWin() {
    if (isLeaving) return;
    panelWin->SetActive(true);
    HideOffer();
    if (nextButton) nextButton->GetObject().SetActive(!levelMultiplierManager->MultipliesWins());
    if (levelMultiplierManager->MultipliesWins()) {
        ShowMultiplierButton(false);
        StartRoutine(MultiplyLevel(2, true));
    } else if (levelMultiplierManager->CanOffer()) {
        offerLevelMultiplier = true;
        After(this, 0.8f, Clock::Real, [this] { if (offerLevelMultiplier) levelMultiplierPanel->PopIn(); });
    }
    winOpenAnimation->Play();
}

void UIEndPanel::EndAimation() {
    if (isSettled || levelMultiplierManager->MultipliesWins()) return;
    bool canMultiply = CanUseMultiplierButton();
    ShowMultiplierButton(canMultiply);
    if (canMultiply)  // with another offer beside it he has more time
        return multiplierButton->Init(offerLevelMultiplier ? 3 : 1, [this](int multiplier) { OnClickMultiplierButton(multiplier); }, [this] { NextLevel(); });
    levelMultiplierManager->SetWatchedLevelMultiplier(false);
    if (!TheBattle().stopEndPanel->GetValue()) goingOn = After(this, timeToNextLevel, Clock::Real, [this] { RequestNewLevel(); });
}

void UIEndPanel::EarnAward(double amount, const char* why) {
    Currency currency = TheBattle().levelAward->GetValue().Currency;
    if (auto wallet = GameBoxHelper::GetCurrency(currency)) wallet->Earn(amount, false);  // seen when the coins arrive
    GameBoxHelper::SendInfoEarn(currency, amount, "level_end", why, "reward");
}

/// The award itself is in the wallet since the win: what a factor adds follows, and the coins fly.
void UIEndPanel::ReceiveAward(int multiplier) {
    if (std::exchange(isSettled, true)) return;
    if (multiplier > 1) EarnAward(double(BaseAward()) * (multiplier - 1), "level_multiplier");
    auto wallet = GameBoxHelper::GetCurrency(TheBattle().levelAward->GetValue().Currency);
    if (wallet) wallet->EarnInDrops(0, awardDrops, awardText ? awardText->GetObject().GetPosition() : Vector3(0));
}

void UIEndPanel::OnClickMultiplierButton(int multiplier) {
    ShowAward(BaseAward() * float(multiplier));
    if (awardToTake) awardToTake->SetText(AwardText(multiplier));
    ReceiveAward(multiplier);
    levelMultiplierManager->SetWatchedLevelMultiplier(true);
    After(this, 1.5f, Clock::Real, [this] { RequestNewLevel(); });
}

void UIEndPanel::NextLevel() {
    levelMultiplierManager->SetWatchedLevelMultiplier(false);
    ReceiveAward(1);
    RequestNewLevel();
}

void UIEndPanel::RequestNewLevel() {
    if (std::exchange(isLeaving, true)) return;
    if (!isSettled) ReceiveAward(1);  // whoever hurries on is paid all the same
    multiplierButton->StopAnimation();
    HideOffer();
    winCloseAnimation->Play();
    TheRun().requestNextLevel->Raise();
}

/// Another level begins, though nobody has left this panel.
void UIEndPanel::GiveWay() {
    if (std::exchange(isLeaving, true)) return;
    if (!isSettled) ReceiveAward(1);
    multiplierButton->StopAnimation();
    HideOffer();
    panelWin->SetActive(false);
}

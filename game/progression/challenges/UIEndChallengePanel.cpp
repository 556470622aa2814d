#include "game/progression/challenges/UIEndChallengePanel.h"
#include "engine/data/Registry.h"
#include "engine/time/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "game/core/RunBoard.h"
#include "game/core/animations/KV_Sequence.h"
#include "game/core/animations/KV_UtilityAnimations.h"
#include "game/economy/drops/KV_Drop.h"
#include "game/core/numbers/KV_KiloFormat.h"
#include "game/level/BattleBoard.h"
#include "game/level/hud/FactorTokens.h"
#include "game/level/run/LevelMultiplierManager.h"
#include "game/progression/ProgressionBoard.h"
#include "game/ads/rewards/RewardManager.h"
#include "game/ads/rewards/UICouponOrVideo.h"

REGISTER(UIEndChallengePanel);

void UIEndChallengePanel::OnFirstFrame() {
    challengeMultiplierManager->Initialize();
    TheBattle().challengeWin->Register(this, &UIEndChallengePanel::OpenWin);
    TheBattle().challengeLose->Register(this, &UIEndChallengePanel::OpenLose);
    challengeTokenArrived->Register(this, &UIEndChallengePanel::OnTokenArrived);
    collectButtonRef->onClick.Register(this, [this] { Collect(false); });
    collectButtoRV->Setup([self = Ref<UIEndChallengePanel>(this)] { if (self) self->Collect(true); });
    collectButtoRV->onWatch.Register(this, [this] { SetCollectable(false); });  // the video may take its time
    if (auto videos = RewardManager::Instance()) videos->OnRequestOver.Register(this, [this] { if (!isCollected) SetCollectable(true); });
    gotItButton->onClick.Register(this, &UIEndChallengePanel::LeaveLost);
    buttonChallengeMultiplier->onClick.Register(this, [this] { Collect(true); });
}

// ---- won

static constexpr float secondsToOffer = 2.6f;

void UIEndChallengePanel::OpenWin() {
    isCollected = isLeaving = false;
    SetCollectable(true);
    float delay = Challenge().Type == ChallengeType::BankStorm ? 0 : delayWinPanel;
    After(this, delay, Clock::Real, [this] { ShowWin(); });
}

void UIEndChallengePanel::ShowWin() {
    auto& challenge = Challenge();
    awardImage->SetIcon(std::string(EnumName(challenge.BaseAward.Currency)));
    awardText->SetText(challenge.GetRewardTextNoEmoji(false));
    challengeLabel->SetLocalized(challenge.NameLocalized);
    challengeDifficulty->SetLocalized(difficultyLocalized, challenge.ChallengeDifficulty());
    buttonChallengeMultiplierAnimation->GetObject().SetActive(false);
    challengeMultiplierPanel->GetObject().SetActive(false);
    ShowCollectButtons(false);
    panelWin->SetActive(true);
    winOpenAnimation->Play();
}

void UIEndChallengePanel::ShowCollectButtons(bool isShown) {
    using Offer = UICouponOrVideo::Offer;
    Offer offer = collectButtoRV->GetOffer();
    collectButton->GetObject().SetActive(isShown);
    collect2XButton->GetObject().SetActive(isShown && (offer == Offer::Coupons || offer == Offer::Video));
}

void UIEndChallengePanel::SetCollectable(bool to) {
    collectButtonRef->SetInteractable(to);
    collectButtoRV->SetUseful(to);
}

void UIEndChallengePanel::EndAimation() { After(this, timeToEndWinChallenge, Clock::Real, [this] { LetHimCollect(); }); }

/// Asked once, since a purchase may arrive at any moment: he always gets one way or the other.
void UIEndChallengePanel::LetHimCollect() {
    if (challengeMultiplierManager->MultipliesWins()) return void(StartRoutine(CountUp(1, true)));
    ShowCollectButtons(true);
    After(this, secondsToOffer, Clock::Real, [this] { if (!isCollected && challengeMultiplierManager->CanOffer()) challengeMultiplierPanel->PopIn(); });
}

void UIEndChallengePanel::Collect(bool doubleReward) {
    if (std::exchange(isCollected, true)) return;
    if (challengeMultiplierPanel->GetObject().IsActive()) challengeMultiplierPanel->PopOut();
    SetCollectable(false);
    if (doubleReward) panelAwardCurrency->Punch();
    awardText->SetText(Challenge().GetRewardTextNoEmoji(doubleReward));
    Challenge().CollectAward(panelAwardCurrency->GetObject().GetPosition(), doubleReward);
    After(this, secondsAfterCollect, Clock::Real, [this] { CloseWinScreen(); });
}

void UIEndChallengePanel::CloseWinScreen() {
    if (std::exchange(isLeaving, true)) return;
    winCloseAnimation->Play();
    EndScreen();
}

void UIEndChallengePanel::EndScreen() {
    TheRun().requestRestartLevel->Raise();
    After(this, 0.5f, Clock::Real, [] { TheProgression().onEndChallengeScreen->Raise(); });
}

// ---- lost

/// In tens, and never all of it.
std::string UIEndChallengePanel::GetCompletionText(float share) { return fmt::format("{}%", std::clamp(int(share * 10), 1, 9) * 10); }

void UIEndChallengePanel::OpenLose() {
    isLeaving = false;
    percentText->SetText(GetCompletionText(TheBattle().levelProgress->GetValue()));
    panelLose->SetActive(true);
    loseOpenAnimation->Play();
}

void UIEndChallengePanel::RestartLevel() { After(this, timeToEndLoseChallenge, Clock::Real, [this] { LeaveLost(); }); }

/// What was still to lead him back from the last one may come when he has already won the next.
void UIEndChallengePanel::LeaveLost() {
    if (!panelLose->IsActive() || std::exchange(isLeaving, true)) return;
    loseCloseAnimation->Play();
    EndScreen();
}

// ---- multiplied wins

void UIEndChallengePanel::ShowStock() {
    amountMultiplierText->SetText(std::to_string(challengeMultiplierManager->AmountLevelMultiplier()));
    bankLevelMultiplier->SetActive(!challengeMultiplierManager->IsFree());
}

/// The purchase itself fills the stock. One that comes before he can collect the award, or after he has, does no more than that.
void UIEndChallengePanel::OnPurchaseLevelMultiplier() {
    if (isCollected || !collectButton->GetObject().IsActive()) return;
    Challenge().PayAward(true);
    challengeMultiplierPanel->GetObject().SetActive(false);
    ShowCollectButtons(false);
    StartRoutine(CountUp(0.1f, false));
}

/// What the factor adds flies over to the award piece by piece.
Routine UIEndChallengePanel::CountUp(float delay, bool consumes) {
    auto& stock = *challengeMultiplierManager;
    stock.SetWatchedLevelMultiplier(false);
    double award = Challenge().GetAwardValue();
    int factor = stock.Multiplier();
    co_await Seconds{delay};
    ShowStock();
    buttonChallengeMultiplier->SetInteractable(false);
    buttonChallengeMultiplierAnimation->PopIn();
    co_await FlyToAward({multiplierTitle, &buttonChallengeMultiplier->GetObject(), dropChallengeTokens, dropAward}, award, factor);
    if (isCollected) co_return;  // by a video that was still running when he bought them
    awardText->SetText(KV_KiloFormat::FormatNumber(award * factor));
    if (consumes) stock.UseMultiplier();
    Challenge().PayAward(true);  // with what it took: he may leave before he claims it
    ShowStock();
    multiplierTitle->SetText(LOC_Collect.Get());
    buttonChallengeMultiplier->SetInteractable(true);
}

void UIEndChallengePanel::OnTokenArrived(const Ref<KV_Drop>& token) {
    if (token && !isCollected) awardText->SetText(KV_KiloFormat::FormatNumber(Challenge().GetAwardValue() * double(token->Value())));
}

/*
 * Shows how a challenge ended, pays the award of a win, and asks for the restart that leads back
 * to the road. A win goes through OpenWin, ShowWin, LetHimCollect, Collect and CloseWinScreen, a
 * defeat through OpenLose and LeaveLost, and both finish in EndScreen. The collect buttons, the
 * video and the bought multiplier all work on the one award that challengeMultiplierManager holds;
 * Collect closes it, so that it is paid once. Both panels share isLeaving, which each opening must
 * reset.
 */
#include "game/progression/challenges/UIEndChallengePanel.h"
#include "engine/data/Registry.h"
#include "engine/time/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "game/core/RunBoard.h"
#include "game/core/animations/KV_Sequence.h"
#include "game/core/animations/KV_UtilityAnimations.h"
#include "game/core/numbers/KV_KiloFormat.h"
#include "game/level/BattleBoard.h"
#include "game/level/hud/UIBoughtFactor.h"
#include "game/level/run/LevelMultiplierManager.h"
#include "game/progression/ProgressionBoard.h"
#include "game/ads/rewards/RewardManager.h"
#include "game/ads/rewards/UICouponOrVideo.h"

REGISTER(UIEndChallengePanel);

void UIEndChallengePanel::OnFirstFrame() {
    challengeMultiplierManager->Initialize();
    TheBattle().challengeWin->Register(this, &UIEndChallengePanel::OpenWin);
    TheBattle().challengeLose->Register(this, &UIEndChallengePanel::OpenLose);
    challengeMultiplierManager->OnMultiplied.Register(this, &UIEndChallengePanel::OnPurchaseLevelMultiplier);
    collectButtonRef->onClick.Register(this, &UIEndChallengePanel::Collect);
    collectButtoRV->onWatch.Register(this, &UIEndChallengePanel::UpdateButtons);  // no collecting while a video runs
    // The counterpart of onWatch: once the request is over, the buttons are judged again.
    if (auto videos = RewardManager::Instance()) videos->OnRequestOver.Register(this, &UIEndChallengePanel::UpdateButtons);
    gotItButton->onClick.Register(this, &UIEndChallengePanel::LeaveLost);
    buttonChallengeMultiplier->onClick.Register(this, &UIEndChallengePanel::Collect);
}

// Must not be called while the manager holds no award, as it dereferences the pointer;
// UpdateButtons tests that first.
OwedAward& UIEndChallengePanel::Award() const { return *challengeMultiplierManager->Award(); }

// ---- won

static constexpr float secondsToOffer = 2.6f;

void UIEndChallengePanel::OpenWin() {
    // Still true from the last challenge's end; without the reset CloseWinScreen would return at
    // once and the player would stay on the panel.
    isLeaving = false;
    float delay = Challenge().Type == ChallengeType::BankStorm ? 0 : delayWinPanel;
    After(this, delay, Clock::Real, [this] { ShowWin(); });
}

void UIEndChallengePanel::ShowWin() {
    auto& challenge = Challenge();
    awardImage->SetIcon(std::string(EnumName(challenge.BaseAward.Currency)));
    awardText->SetText(challenge.GetRewardTextNoEmoji(false));
    challengeLabel->SetLocalized(challenge.NameLocalized);
    challengeDifficulty->SetLocalized(difficultyLocalized, challenge.ChallengeDifficulty());
    boughtFactor->Prepare();
    // Holds the award itself, since a video may end when the panel is gone or already shows
    // another win. The factor 2 then still goes to the award it was meant for, but Collect is
    // called just when that award is the one on the panel.
    collectButtoRV->Setup([self = Ref(this), award = challengeMultiplierManager->Award()](CouponOrVideo::Offer paid) {
        if (!award->Multiply(2, paid)) return false;
        if (self && self->challengeMultiplierManager->Award() == award) self->Collect();
        return true;
    });
    // The offer and the collect buttons are hidden before the panel appears; LetHimCollect brings
    // them in later.
    challengeMultiplierPanel->GetObject().SetActive(false);
    ShowCollectButtons(false);
    panelWin->SetActive(true);
    winOpenAnimation->Play();
}

void UIEndChallengePanel::ShowCollectButtons(bool isShown) {
    using Offer = UICouponOrVideo::Offer;
    Offer offer = collectButtoRV->GetOffer();
    collectButton->GetObject().SetActive(isShown);
    // Without a coupon or a video to pay with, the doubling button stays away and plain collecting
    // remains.
    collect2XButton->GetObject().SetActive(isShown && (offer == Offer::Coupons || offer == Offer::Video));
}

void UIEndChallengePanel::UpdateButtons() {
    // The end of a video request can arrive when there is no award, so the pointer is tested
    // before Award() is used.
    bool canCollect = challengeMultiplierManager->Award() && Award().IsOpen() && !collectButtoRV->IsWatching();
    collectButtonRef->SetInteractable(canCollect);
    collectButtoRV->SetUseful(canCollect);
}

void UIEndChallengePanel::EndAimation() { After(this, timeToEndWinChallenge, Clock::Real, [this] { LetHimCollect(); }); }

void UIEndChallengePanel::LetHimCollect() {
    // The multiplier was bought before the buttons came: the award is counted up after a second,
    // and neither the buttons nor the offer are shown.
    if (Award().IsMultiplied()) {
        StartRoutine(CountUp(1));
        return;
    }
    ShowCollectButtons(true);
    UpdateButtons();
    After(this, secondsToOffer, Clock::Real, [this] {
        // Within the 2.6 seconds the player may have collected or multiplied the award, so both
        // are checked again before the offer pops in.
        if (Award().IsOpen() && !Award().IsMultiplied() && challengeMultiplierManager->CanOffer()) challengeMultiplierPanel->PopIn();
    });
}

void UIEndChallengePanel::Collect() {
    // Two buttons and the video's callback lead here; whichever comes second finds the award
    // closed and does nothing.
    if (!Award().IsOpen()) return;
    // Closed before UpdateButtons, which reads this state to switch the collect buttons off.
    Award().Close();
    UpdateButtons();
    if (challengeMultiplierPanel->GetObject().IsActive()) challengeMultiplierPanel->PopOut();
    if (Award().IsMultiplied()) panelAwardCurrency->Punch();
    awardText->SetText(KV_KiloFormat::FormatNumberNoCase(Award().GetPaid()));
    Challenge().CollectAward(panelAwardCurrency->GetObject().GetPosition(), Award().IsMultiplied());
    After(this, secondsAfterCollect, Clock::Real, [this] { CloseWinScreen(); });
}

void UIEndChallengePanel::CloseWinScreen() {
    // The first call finds false and leaves true behind, so later calls can't ask for a second
    // restart.
    if (std::exchange(isLeaving, true)) return;
    winCloseAnimation->Play();
    EndScreen();
}

void UIEndChallengePanel::EndScreen() {
    TheRun().requestRestartLevel->Raise();
    // Parts of the screen have been hidden since onChallengeBegins; this event ends that, half a
    // second after the restart was asked for.
    After(this, 0.5f, Clock::Real, [] { TheProgression().onEndChallengeScreen->Raise(); });
}

// ---- lost

/// How much of the challenge's level the player has done, in steps of 10% from 10% to 90%.
std::string UIEndChallengePanel::GetCompletionText(float share) { return fmt::format("{}%", std::clamp(int(share * 10), 1, 9) * 10); }

void UIEndChallengePanel::OpenLose() {
    isLeaving = false;
    // A share of 0.57 gives int(5.7) = 5 and so 50%; 0.02 is raised to 10%, and 1.0 is held at
    // 90%.
    percentText->SetText(GetCompletionText(TheBattle().levelProgress->GetValue()));
    panelLose->SetActive(true);
    loseOpenAnimation->Play();
}

void UIEndChallengePanel::RestartLevel() { After(this, timeToEndLoseChallenge, Clock::Real, [this] { LeaveLost(); }); }

/// Leaves the panel of a defeat, if it is open: RestartLevel's delayed call may come when the next challenge is already won.
void UIEndChallengePanel::LeaveLost() {
    // The panel is tested first, so a late call leaves isLeaving untouched; setting it during the
    // next win would keep CloseWinScreen from closing that one.
    if (!panelLose->IsActive() || std::exchange(isLeaving, true)) return;
    loseCloseAnimation->Play();
    EndScreen();
}

// ---- multiplied wins

/// The player has bought multiplied wins. If he can't collect the award yet, LetHimCollect counts it up later.
void UIEndChallengePanel::OnPurchaseLevelMultiplier() {
    if (!collectButton->GetObject().IsActive()) return;
    challengeMultiplierPanel->GetObject().SetActive(false);
    // Also makes a repeated call return at the test above, so that a second count doesn't start
    // beside the first.
    ShowCollectButtons(false);
    StartRoutine(CountUp(0.1f));
}

/// Counts the award up to the bought factor, but not beneath a video: if that doubles the award, both factors are collected at once.
Routine UIEndChallengePanel::CountUp(float delay) {
    challengeMultiplierManager->SetWatchedLevelMultiplier(false);
    // Locked until the count is done, so that this button can't collect the award halfway through.
    buttonChallengeMultiplier->SetInteractable(false);
    co_await Seconds{delay};
    co_await Until([this] { return !collectButtoRV->IsWatching(); });
    // The video that was waited for may have collected the award already; then there is nothing
    // left to count, and the button stays locked.
    if (!Award().IsOpen()) co_return;
    co_await boughtFactor->CountUp();
    buttonChallengeMultiplier->SetInteractable(true);
}

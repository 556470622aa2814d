#include "game/sidegames/train/TD_UIEndLevel.h"
#include "engine/data/Registry.h"
#include "engine/text/Texts.h"
#include "engine/ui/Label.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/core/numbers/KV_KiloFormat.h"
#include "game/sidegames/SidegamesBoard.h"
#include "game/sidegames/train/TD_TrainDetourConfiguration.h"
#include "game/sidegames/train/TD_TrainDetourManager.h"
#include "game/ui/buttons/KV_SkeletalButton.h"
#include "game/ui/windows/LevelBreak.h"

REGISTER(TD_UIEndLevel);

static constexpr float secondsToSee = 0.8f, secondsToLook = 0.7f, secondsToCount = 2, secondsBetween = 0.15f;

void TD_UIEndLevel::OnStart() {
    claimButton->SetupOnClick([this] { OnClickClaim(); });
    run->onChangeState.Register(this, [this](TD_State state) {
        if (state != TD_State::GameOver) return;
        After(this, secondsToSee, Clock::Real, [this] { LevelBreak::Ask(Occasion::Gift, Moment::OverThis, {this, &UIWindow::Open}); });
    });
}

void TD_UIEndLevel::OnOpen() {
    UIGenericWindow::OnOpen();
    auto& train = *TheSidegames().trainDetour;
    highscoreText->SetText(fmt::format("{}", train.HighScore()));
    newHighscore->SetActive(train.BeatHighestScore());
    reached->SetActive(run->WasReached());
    if (train.BeatHighestScore()) KV_AudioHelper::Play(SFX_Highscore);
    bool hasGained = train.GetTotalRewardAmount() > 0;
    claimButton->UpdateTitleText(hasGained ? "ui.Claim"_text.Get() : "alerts.PlayOn"_text.Get());
    claimButton->SetActive(!hasGained);
    UpdateAnimatioMoney(0);
    UpdateAnimationKills(float(train.Kills()));
    if (hasGained) After(this, secondsToLook, Clock::Real, [this] { TransformKillIntoReward(); });
}

/// Counts the kills down, then the reward up, and finally shows both totals.
void TD_UIEndLevel::TransformKillIntoReward() {
    auto& train = *TheSidegames().trainDetour;
    Tween::Count(this, float(train.Kills()), 0.f, secondsToCount, Clock::Real, [this](float kills) { UpdateAnimationKills(kills); }).SetEase(Ease::Linear);
    Tween::Count(this, 0.f, float(train.GetTotalRewardAmount()), secondsToCount, Clock::Real, [this](float reward) { UpdateAnimatioMoney(reward); })
        .SetEase(Ease::Linear).SetDelay(secondsToCount + secondsBetween).OnComplete(this, [this] {
            UpdateAnimationKills(float(TheSidegames().trainDetour->Kills()));
            claimButton->SetActive(true);
            Tween::Scale(claimButton->GetObject(), 1, 0.3f, Clock::Real).SetFrom(Vector3(0)).SetEase(Ease::OutBack);
        });
}

void TD_UIEndLevel::UpdateAnimationKills(float kills) {
    killsText->SetText(std::to_string(int(kills)));
    Tick(*killsText, int(kills));
}
void TD_UIEndLevel::UpdateAnimatioMoney(float reward) {
    rewardText->SetText(KV_KiloFormat::FormatNumberNoCase(std::floor(reward)));
    Tick(*rewardText, int(reward));
}

/// Bounces the counter and plays its sound at every second number.
void TD_UIEndLevel::Tick(Label& counter, int counted) {
    if (std::exchange(lastCounted, counted) == counted || counted % 2 != 0) return;
    Tween::PunchScale(counter.GetObject(), Vector3(0.15f), 0.15f, Clock::Real);
    KV_AudioHelper::Play(SFX_PointsTransform);
}

void TD_UIEndLevel::OnClickClaim() {
    claimButton->SetInteractable(false);
    TheSidegames().trainDetour->CollectReward(rewardText->GetObject().GetPosition());
    Close();
    TheSidegames().exitMinigame->Raise();
}

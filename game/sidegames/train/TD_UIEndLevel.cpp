#include "game/sidegames/train/TD_UIEndLevel.h"
#include "engine/data/Registry.h"
#include "engine/ui/Label.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/core/numbers/KV_KiloFormat.h"
#include "game/sidegames/SidegamesBoard.h"
#include "game/sidegames/train/TD_TrainDetourConfiguration.h"
#include "game/sidegames/train/TD_TrainDetourManager.h"
#include "game/ui/buttons/KV_SkeletalButton.h"

REGISTER(TD_UIEndLevel);

static constexpr float secondsToSee = 0.8f, secondsToLook = 0.7f, secondsOfTransform = 1.6f;

void TD_UIEndLevel::OnStart() {
    claimButton->SetupOnClick([this] { OnClickClaim(); });
    againButton->SetupOnClick([this] { Close(), run->BeginAnew(); });
    laterButton->SetupOnClick([this] { TheSidegames().trainDetour->GiveBackAccess(), Leave(); });
    run->onChangeState.Register(this, [this](TD_State state) { if (state == TD_State::GameOver) After(this, secondsToSee, Clock::Real, [this] { Open(); }); });
}

void TD_UIEndLevel::OnOpen() {
    UIGenericWindow::OnOpen();
    auto& train = *TheSidegames().trainDetour;
    reward = train.GetTotalRewardAmount();
    for (auto& part : {Ref<SceneObject>(gains), Ref(&claimButton->GetObject())}) part->SetActive(train.Kills() > 0);
    for (auto& part : {nothing, choice}) part->SetActive(train.Kills() == 0);
    highscoreText->SetText(fmt::format("{}", train.HighScore()));
    newHighscore->SetActive(train.BeatHighestScore());
    if (train.BeatHighestScore()) KV_AudioHelper::Play(SFX_Highscore);
    UpdateAnimation(0);
    if (reward > 0) TransformKillIntoReward();
}

void TD_UIEndLevel::TransformKillIntoReward() {
    Tween::Count(this, 0.f, 1.f, secondsOfTransform, Clock::Real, [this](float share) { UpdateAnimation(share); }).SetDelay(secondsToLook).SetEase(Ease::Linear);
}

void TD_UIEndLevel::UpdateAnimation(float share) {
    int all = TheSidegames().trainDetour->Kills(), counted = int(float(all) * share);
    if (std::exchange(countedKills, counted) != counted && counted % 2 == 0) KV_AudioHelper::Play(SFX_PointsTransform);
    killsText->SetText(std::to_string(all));
    rewardText->SetText(KV_KiloFormat::FormatNumberNoCase(std::floor(reward * double(share))));
}

void TD_UIEndLevel::OnClickClaim() {
    claimButton->SetInteractable(false);
    TheSidegames().trainDetour->CollectReward(rewardText->GetObject().GetPosition());
    Leave();
}

void TD_UIEndLevel::Leave() {
    Close();
    TheSidegames().exitMinigame->Raise();
}

/*
 * Shows each snapshot that the quest manager raises and turns taps into either a collected reward
 * or a request for the way. Show decides which of the two a tap means and starts or stops the
 * reminder pulse. After a collection, OnFrame keeps further taps locked out for a while.
 */
#include "game/progression/quests/UIQuests.h"
#include "engine/data/Registry.h"
#include "engine/time/Time.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/core/animations/KV_UtilityAnimations.h"
#include "game/facade/GameBoxHelper.h"
#include "game/progression/ProgressionBoard.h"
#include "game/progression/quests/QuestManager.h"

REGISTER(UIQuests);

void UIQuests::OnFirstFrame() {
    button->onClick.Register(this, &UIQuests::CollectReward);
    QuestManager::OnUpdateQuestProgress().Register(this, &UIQuests::Show);
    Statics<Texts>().onLanguageChange.Register(this, &UIQuests::ShowNow);
    // Before that, the manager may still move past quests done earlier.
    if (QuestManager::Initialized()) ShowNow();
    else QuestManager::Instance()->OnInitialize.Register(this, &UIQuests::ShowNow);
}

void UIQuests::ShowNow() { Show(QuestManager::GetUpdateQuestProgress()); }

void UIQuests::Show(const UpdateQuestProgress& quest) {
    if (quest.LastCollected) GetObject().SetActive(false);
    canCollect = quest.Completed && !quest.LastCollected;
    if (!quest.Completed) StopPulse();
    else StartPulseUI();
    completed->SetActive(canCollect);
    questNumber->SetText(quest.QuestNumber);
    description->SetText(quest.Description);
    description->SetInk(quest.Completed ? completedInk : normalInk);
    progress->SetText(quest.Progress);
    if (progressBar) progressBar->SetFill(quest.Completed ? 1 : quest.Share);
    currencyReward->SetText(quest.RewardText);
    panel->SetSurface(quest.Completed ? completedSprite : normalSprite);
}

// ---- the pulse that reminds the player of a reward

void UIQuests::StartPulseUI() {
    // Show runs at every change of progress; without this flag each one would start another chain
    // of pulses.
    if (std::exchange(pulsing, true)) return;
    Pulse();
}

void UIQuests::Pulse() {
    constexpr float secondsBetween = 20;
    KV_AudioHelper::Play(onCompleted);
    // Four loops there and back end at the normal size: up, down, up, down, 0.1 seconds each.
    pulseAnimation = Tween::Scale(button->GetObject(), 1.2f, 0.1f, Clock::Real).SetLoops(4, Loops::Yoyo).SetEase(Ease::InBounce);
    pulseDelay = After(this, secondsBetween, Clock::Real, [this] { Pulse(); });
}

void UIQuests::StopPulse() {
    pulseAnimation.Kill();
    pulseDelay.Kill();
    // A killed animation can leave the button at any size up to 1.2 or so, hence the reset.
    if (std::exchange(pulsing, false)) button->GetObject().SetLocalScale(Vector3(1));
}

// ---- a tap

void UIQuests::CollectReward() {
    if (inDelayToCollect) return;
    GameBoxHelper::StartVibration(vibrationSelect);
    if (!canCollect || !canCollectQuest->GetValue()) {
        if (buttonAnimation && !pulsing) buttonAnimation->Punch();
        return TheProgression().onTapQuest->Raise();
    }
    // The lock is set before the reward is collected, since that brings the next quest into the
    // panel at once, and a quick second tap could collect that one too.
    contDelay = 0;
    inDelayToCollect = true;
    KV_AudioHelper::Play(onCollect);
    StopPulse();
    if (buttonAnimation) buttonAnimation->Punch();
    QuestManager::CollectReward(currencyReward->GetObject().GetPosition());
}

void UIQuests::OnFrame() {
    if (!inDelayToCollect) return;
    // Unscaled time, so that the lock also ends while the game's clock is slowed or stopped.
    contDelay += Time::UnscaledDelta();
    inDelayToCollect = contDelay <= delayToCollectQuest->GetValue();
}

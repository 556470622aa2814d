#include "game/allies/screens/UIAllyGachaProgress.h"
#include "engine/ui/motion/ElementTween.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "game/allies/roster/AlliesManager.h"
#include "game/core/numbers/KV_KiloFormat.h"
#include "game/economy/supplies/UIDropChances.h"
#include "game/hero/HeroBoard.h"
#include "game/ui/buttons/KV_SkeletalButton.h"

REGISTER(UIAllyGachaProgress);
REGISTER(UIAlliesDPS);

void UIAllyGachaProgress::OnFirstFrame() {
    accumulationReward->SetupOnClick([this] { CollectReward(); });
    for (auto* change : {&alliesManager->OnFinishManyRecruit, &alliesManager->OnRankUp, &alliesManager->OnCollectAccumulationReward}) change->Register(this, &UIAllyGachaProgress::UpdateVisualBar);
    alliesManager->OnRecruit.Register(this, &UIAllyGachaProgress::UpdateVisualBar);
    UpdateVisualBar();
}

void UIAllyGachaProgress::UpdateVisualBar() {
    int rank = alliesManager->Rank(), end = alliesManager->ranks[std::size_t(rank)].PullsForRankUp;
    rankText->SetLocalized(LOC_Rank, rank + 1);
    currentAccumulation->SetText(fmt::format("{}/{}", std::min(alliesManager->AmountGachaOpened(), end), end));
    Tween::KillAll(progressBar.Get());
    ElementTween::Fill(*progressBar, alliesManager->GetRankProgress(rank), 0.2f, Clock::Real).SetEase(Ease::Linear);
    UpdateRewardState();
}

void UIAllyGachaProgress::UpdateRewardState() {
    Reward waiting;
    bool isWaiting = alliesManager->GetFirstRewardAvailabe(waiting);
    accumulationReward->SetActive(isWaiting);
    if (isWaiting) accumulationReward->UpdateTitleText(UIDropChances::GetRewardText(waiting));
    const RankLadder& ladder = alliesManager->Ladder();
    RankLadder::Step next{ladder.Rank(), 1};
    if (!ladder.At(next.rank).HasFirstAccuulation || ladder.IsReached(next)) next.number = 2;
    nextReward->GetObject().SetActive(!isWaiting && !ladder.IsReached(next));
    nextReward->SetText(UIDropChances::GetRewardText(ladder.GetReward(next)));
}

void UIAllyGachaProgress::CollectReward() { alliesManager->CollectFirstRewardAvailabe(accumulationReward->GetObject().GetPosition()); }

void UIAlliesDPS::OnFirstFrame() {
    for (auto* change : {&alliesManager->OnMerge, &alliesManager->OnPutAllyInSlot, &alliesManager->OnReturnToStorage}) change->Register(this, &UIAlliesDPS::UpdateAlliesDPS);
    alliesManager->OnRecruit.Register(this, &UIAlliesDPS::UpdateAlliesDPS);
    alliesManager->OnChangeInStorageSlot.Register(this, &UIAlliesDPS::UpdateAlliesDPS);
    alliesManager->OnDicardAllies.Register(this, &UIAlliesDPS::UpdateAlliesDPS);
    TheHero().heroDamage->onChange.Register(this, &UIAlliesDPS::UpdateAlliesDPS);
    UpdateAlliesDPS();
}

void UIAlliesDPS::UpdateAlliesDPS() {
    double all = 0;
    for (auto& ally : alliesManager->AlliesSlot()) all += alliesManager->GetAllyDPS(*ally);
    bool isEmpty = alliesManager->AlliesSlot().empty(), isFirst = IsOn(alliesManager->recruitsTutorial);
    if (icon) icon->SetActive(!isEmpty);
    dpsText->SetText(!isEmpty ? dpsTextLocalized.Get(KV_KiloFormat::FormatNumber(all)) : (isFirst ? LOC_First : LOC_Empty).Get());
    Get<Element>()->SetVisible(!isEmpty || isFirst || !alliesManager->AlliesStorage().empty());  // else there is nothing to say
}

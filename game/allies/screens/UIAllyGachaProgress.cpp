#include "game/allies/screens/UIAllyGachaProgress.h"
#include "engine/object/World.h"
#include "engine/ui/motion/ElementTween.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "game/allies/AlliesBoard.h"
#include "game/allies/formation/AlliesController.h"
#include "game/allies/roster/AlliesManager.h"
#include "game/core/numbers/KV_KiloFormat.h"
#include "game/economy/supplies/UIDropChances.h"
#include "game/hero/HeroBoard.h"
#include "game/level/BattleBoard.h"
#include "game/ui/buttons/KV_SkeletalButton.h"

REGISTER(UIAllyGachaProgress);
REGISTER(UIAlliesDPS);

void UIAllyGachaProgress::OnFirstFrame() {
    accumulationReward->SetupOnClick([this] { CollectReward(); });
    auto& roster = TheRoster();
    for (auto* change : {&roster.OnFinishManyRecruit, &roster.OnRankUp, &roster.OnCollectAccumulationReward})
        change->Register(this, &UIAllyGachaProgress::UpdateVisualBar);
    roster.OnRecruit.Register(this, &UIAllyGachaProgress::UpdateVisualBar);
    UpdateVisualBar();
}

void UIAllyGachaProgress::UpdateVisualBar() {
    int rank = TheRoster().Rank();
    rankText->SetLocalized(LOC_Rank, rank + 1);
    currentAccumulation->SetText(TheRoster().Ladder().GetCount());
    Tween::KillAll(progressBar.Get());
    ElementTween::Fill(*progressBar, TheRoster().GetRankProgress(rank), 0.2f, Clock::Real).SetEase(Ease::Linear);
    UpdateRewardState();
}

void UIAllyGachaProgress::UpdateRewardState() {
    Reward waiting;
    bool isWaiting = TheRoster().GetFirstRewardAvailable(waiting);
    accumulationReward->SetActive(isWaiting);
    if (isWaiting) accumulationReward->UpdateTitleText(UIDropChances::GetRewardText(waiting));
    const RankLadder& ladder = TheRoster().Ladder();
    RankLadder::Step next{ladder.Rank(), 1};
    if (!ladder.At(next.rank).HasFirstAccuulation || ladder.IsReached(next)) next.number = 2;
    nextReward->GetObject().SetActive(!isWaiting && !ladder.IsReached(next));
    nextReward->SetText(UIDropChances::GetRewardText(ladder.GetReward(next)));
}

void UIAllyGachaProgress::CollectReward() { TheRoster().CollectFirstRewardAvailable(accumulationReward->GetObject().GetPosition()); }

void UIAlliesDPS::OnFirstFrame() {
    auto& roster = TheRoster();
    for (auto* change : {&roster.OnRecruit, &roster.OnMerge, &roster.OnPutAllyInSlot, &roster.OnReturnToStorage})
        change->Register(this, &UIAlliesDPS::UpdateAlliesDPS);
    roster.OnDiscardAllies.Register(this, &UIAlliesDPS::UpdateAlliesDPS);
    TheBattle().onModifyAllies->Register(this, &UIAlliesDPS::UpdateAlliesDPS);
    TheBattle().alliesSection->onChange.Register(this, &UIAlliesDPS::UpdateAlliesDPS);
    TheHero().heroDamage->onChange.Register(this, &UIAlliesDPS::UpdateAlliesDPS);
    UpdateAlliesDPS();
}

/// Shows the allies' damage as it is in battle: with boosts, and with what training adds there.
void UIAlliesDPS::UpdateAlliesDPS() {
    auto* formation = TheWorld().Find<AlliesController>();
    LargeValue all = formation ? formation->GetAlliesNormalDPS() : 0;
    bool isEmpty = TheRoster().AlliesSlot().empty(), isFirst = IsOn(TheRoster().recruitsTutorial);
    if (icon) icon->SetActive(!isEmpty);
    dpsText->SetText(!isEmpty ? dpsTextLocalized.Get(KV_KiloFormat::FormatNumber(double(all))) : (isFirst ? LOC_First : LOC_Empty).Get());
    constexpr float aboveFire = 520;  // during the tutorial, which points at the button below: between the slots and the campfire
    Get<Element>()->SetAnchoredPosition({0, isFirst ? aboveFire : 0.f});
    Get<Element>()->SetVisible(!isEmpty || isFirst || !TheRoster().AlliesStorage().empty());  // else there is nothing to say
}

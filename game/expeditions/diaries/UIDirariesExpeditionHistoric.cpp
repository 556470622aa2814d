#include "game/expeditions/diaries/UIDirariesExpeditionHistoric.h"
#include "engine/data/Registry.h"
#include "game/expeditions/run/ExpeditionHistory.h"
#include "game/hero/HeroData.h"

REGISTER(UIDirariesExpeditionHistoric);

/// Shows the saved amounts that the expedition brought: at today's level of the camp, its reward would be higher.
void UIDirariesExpeditionHistoric::Setup(const ExpeditionCompletedHistoric& expedition) {
    ShowPlace(expedition.Rank, expedition.Place);
    ShowLeader(expedition.HeroData());
    ShowAllies(expedition.IndexAllies);
    std::size_t kinds = expedition.Brought.CountKinds();
    if (kinds > 0 && kinds < rewards.size()) ShowFound(expedition.Brought);
    else ShowRewards(expedition.ExpeditionReward());
}

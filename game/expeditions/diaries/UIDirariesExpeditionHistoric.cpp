#include "game/expeditions/diaries/UIDirariesExpeditionHistoric.h"
#include "engine/data/Registry.h"
#include "game/expeditions/run/ExpeditionHistory.h"
#include "game/hero/HeroData.h"

REGISTER(UIDirariesExpeditionHistoric);

void UIDirariesExpeditionHistoric::Setup(const ExpeditionCompletedHistoric& expedition) {
    ShowPlace(expedition.Rank, expedition.Place);
    ShowLeader(expedition.HeroData());
    ShowAllies(expedition.IndexAllies);
    ShowRewards(expedition.ExpeditionReward());
}

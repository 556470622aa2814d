// The basic types of expeditions: their cities, dangers, states and kinds of reward.
#pragma once
#include "engine/data/Fields.h"
#include "game/core/numbers/LargeValue.h"
#include <vector>

enum class ExpeditionPlace {
    Vancouver, Spokane, Winnipeg, Minneapolis, Chicago, Toronto, Montreal, Seattle, Boise, Billings, Omaha, StLouis, Detroit,
    NewYork, Portland, SaltLakeCity, Denver, KansasCity, Nashville, Cincinnati, Philadelphia, SanFrancisco, LasVegas,
    Albuquerque, OklahomaCity, Memphis, Atlanta, Washington, LosAngeles, Phoenix, SanAntonio, Dallas, Jacksonville, Charlotte,
    SanDiego, ElPaso, Monterrey, Houston, NewOrleans, Orlando, Miami, Milwaukee, Boston
};
NAMES(ExpeditionPlace, Vancouver, Spokane, Winnipeg, Minneapolis, Chicago, Toronto, Montreal, Seattle, Boise, Billings, Omaha,
      StLouis, Detroit, NewYork, Portland, SaltLakeCity, Denver, KansasCity, Nashville, Cincinnati, Philadelphia, SanFrancisco,
      LasVegas, Albuquerque, OklahomaCity, Memphis, Atlanta, Washington, LosAngeles, Phoenix, SanAntonio, Dallas, Jacksonville,
      Charlotte, SanDiego, ElPaso, Monterrey, Houston, NewOrleans, Orlando, Miami, Milwaukee, Boston)

/// How dangerous an expedition is, from White to Black. There is no rank 0.
enum class ExpeditionRank { White = 1, Blue, Green, Yellow, Orange, Red, Black };
NAMES(ExpeditionRank, White, Blue, Green, Yellow, Orange, Red, Black)

enum class ExpeditionState { Available, InProgress, Completed };
NAMES(ExpeditionState, Available, InProgress, Completed)

enum class ExpeditionRewardType { Currency, Supply };
NAMES(ExpeditionRewardType, Currency, Supply)

/// Totals of what all expeditions have brought back.
struct ExpeditionResourcesHistoric {
    LargeValue Ingots, Food, Money, Supplies, Materials, Radio;
    FIELDS(ExpeditionResourcesHistoric, NoBase, Ingots, Food, Money, Supplies, Materials, Radio)
};

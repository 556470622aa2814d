/*
 * Computes what a bank storm pays from the current worth of a kill.
 */
#include "game/progression/challenges/ChallengeAwards.h"
#include "engine/data/Registry.h"
#include "game/hero/HeroBoard.h"
#include "game/level/enemies/kinds/EnemyStats.h"

REGISTER(AwardFormulaCampLiberation);
REGISTER(AwardFormulaBankStorm);

double AwardFormulaBankStorm::GetValue(int difficulty) const {
    if (!kill->Initialized()) kill->Initialize();
    // The exponent starts at 0: with 1.1, difficulty 1 pays the plain sum and difficulty 3 pays
    // 1.21 times it.
    return double(kill->Value() * TheHero().incomeMultiplier->GetValue()) * kills * std::pow(coefficient, float(difficulty - 1));
}

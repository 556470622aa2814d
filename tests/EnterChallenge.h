// Enters a challenge as the player does: pays for it, and runs the game until he fights in it.
#pragma once
#include "game/progression/challenges/ChallengeManager.h"
#include "game/ui/windows/LevelBreak.h"
#include "tests/EnterBattle.h"

inline void EnterChallenge(Application& game, ChallengeConfiguration& challenge) {
    ChallengeManager::Instance()->EnterChallenge(&challenge, {});
    ASSERT_TRUE(RunUntil(game, [] { return IsHeAt({Place::Challenge}) && IsFighting(); })) << challenge.name << " doesn't begin";
}

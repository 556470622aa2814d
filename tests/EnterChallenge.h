// He pays for a challenge, and fights in it.
#pragma once
#include "game/progression/challenges/ChallengeManager.h"
#include "game/ui/windows/LevelBreak.h"
#include "tests/EnterBattle.h"

inline void EnterChallenge(Application& game, ChallengeConfiguration& challenge) {
    ChallengeManager::Instance()->EnterChallenge(&challenge, {});
    ASSERT_TRUE(RunUntil(game, [] { return IsHeAt({Place::Challenge}) && IsFighting(); })) << challenge.name << " doesn't begin";
}

// The way into the battle that most tests take. Unless they want it, nobody is taught, and nothing opens by itself:
//   EnterBattle(game, {.seconds = 2, .level = 9});
#pragma once
#include "game/core/registry/AssetsBox.h"
#include "tests/Finger.h"

struct BattleVisit {
    double seconds = 0;  // until the test begins
    int level = 0;       // the player's, if not the first one
    bool hasLessons = false, hasOffers = false;
};

inline void EnterBattle(Application& game, const BattleVisit& visit = {}) {
    game.LoadScene("05_Main");
    game.Run(1);
    if (!visit.hasOffers) LevelBreak::Instance()->SetEnabled(false);
    if (!visit.hasLessons) Finger::SkipTutorials();
    if (visit.level > 0) AssetsBox::LevelVariable()->SetValue(visit.level);
    game.Run(visit.seconds);
}

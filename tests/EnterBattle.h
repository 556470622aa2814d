// Brings a test into the battle. Unless the test wants it, there are no tutorials, and nothing opens by itself:
//   EnterBattle(game, {.level = 9});
#pragma once
#include "engine/prefs/Preferences.h"
#include "game/core/RunBoard.h"
#include "game/core/state/KV_LevelManager.h"
#include "game/ui/InterfaceBoard.h"
#include "tests/Finger.h"

struct BattleVisit {
    int level = 0;            // the level that the player counts as having reached, while the battle's own goes on; 0: the same
    bool hasLessons = false;  // tutorials run
    bool hasOffers = false;   // windows may open by themselves
};

/// The game's next start begins at that level.
inline void StartAtLevel(int level) { Preferences::Hidden().SetInt("kv_current_level", level); }

/// Whether a level runs, and no other one is being loaded.
inline bool IsFighting() { return TheRun().IsPlaying() && !TheWorld().Find<KV_LevelManager>()->IsLoading(); }

/// Begins that level, and runs the game until it is played.
inline void BeginLevel(Application& game, int level) {
    TheWorld().Find<KV_LevelManager>()->SetLevelIndex(level);
    TheRun().requestRestartLevel->Raise();
    ASSERT_TRUE(RunUntil(game, IsFighting)) << "level " << level << " doesn't begin";
}

/// Loads the battle's scene, and runs the game until a level is played and the tab bar is there.
inline void EnterBattle(Application& game, const BattleVisit& visit = {}) {
    game.LoadScene("05_Main");
    ASSERT_TRUE(RunUntil(game, IsFighting)) << "no level begins";
    if (!visit.hasOffers) LevelBreak::Instance()->SetEnabled(false);
    if (visit.level > 0) TheRun().currentLevel->SetValue(visit.level);
    if (visit.hasLessons) return;
    Finger::SkipTutorials();
    ASSERT_TRUE(RunUntil(game, [] { return !TheInterface().navigationClosed->GetValue(); })) << "no tab bar comes";
}

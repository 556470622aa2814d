// The way into the battle that tests take. Unless they want it, nobody is taught, and nothing opens by itself:
//   EnterBattle(game, {.level = 9});
#pragma once
#include "engine/prefs/Preferences.h"
#include "game/core/RunBoard.h"
#include "game/core/state/KV_LevelManager.h"
#include "game/ui/InterfaceBoard.h"
#include "tests/Finger.h"

struct BattleVisit {
    int level = 0;  // that he has reached, if not the one he fights in
    bool hasLessons = false, hasOffers = false;
};

/// His next start begins there.
inline void StartAtLevel(int level) { Preferences::Hidden().SetInt("kv_current_level", level); }

/// A level runs, and none is on its way.
inline bool IsFighting() { return TheRun().IsPlaying() && !TheWorld().Find<KV_LevelManager>()->IsLoading(); }

/// Until he fights there.
inline void BeginLevel(Application& game, int level) {
    TheWorld().Find<KV_LevelManager>()->SetLevelIndex(level);
    TheRun().requestRestartLevel->Raise();
    ASSERT_TRUE(RunUntil(game, IsFighting)) << "level " << level << " doesn't begin";
}

/// Until he fights, and could go elsewhere.
inline void EnterBattle(Application& game, const BattleVisit& visit = {}) {
    game.LoadScene("05_Main");
    ASSERT_TRUE(RunUntil(game, IsFighting)) << "no level begins";
    if (!visit.hasOffers) LevelBreak::Instance()->SetEnabled(false);
    if (visit.level > 0) TheRun().currentLevel->SetValue(visit.level);
    if (visit.hasLessons) return;
    Finger::SkipTutorials();
    ASSERT_TRUE(RunUntil(game, [] { return !TheInterface().navigationClosed->GetValue(); })) << "no tab bar comes";
}

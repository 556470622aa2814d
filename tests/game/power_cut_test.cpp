// The whole game in a busy minute, cut off at any write: it comes back into the battle with all that the disk had heard of.
// ASHWALK_CUTS=1000 takes a minute.
#include "app/player/Autoplay.h"
#include "engine/prefs/PreferenceFile.h"
#include "engine/system/Log.h"
#include "game/save/KV_SaveGroup.h"
#include "tests/ForgetfulDisk.h"
#include "tests/RestartableGame.h"
#include "tests/StartedGame.h"

namespace {

// Plays a game while a ForgetfulDisk watches its data, then cuts the power at many points and
// starts again from what is left. Each second a counter is saved and noted, together with the last
// second known to be synced. After a cut the game must reach the battle, and the counter must not
// be older than that synced second.
class PowerCutTest : public RestartableGame {
protected:
    void Play(double seconds) {
        Begin({.seed = 3});
        game->LoadScene(BuildScenes::GetFirst());
        Autoplay::Begin();
        game->Run(seconds);
    }
    void ExpectBattleAfter(ForgetfulDisk& disk, unsigned chance) {
        SCOPED_TRACE(chance);
        disk.Cut(chance);
        Begin();
        LogCapture log;
        EXPECT_LE(Statics<PreferenceFile>().TakeRescue(), PreferenceFile::Rescue::Synced) << "he is told before the battle";
        EXPECT_LT(Enter(*game), 25);
        EXPECT_GE(Find<KV_SaveGroup>("PlayerConfigs").Get("Second", 0), disk.GetSafe());
        // Closes the game before the next cut changes the files beneath it.
        game = nullptr;
    }
};

TEST_F(PowerCutTest, ABusyMinuteLeadsBackIntoTheBattle) {
    Play(600);
    // The long warm-up ends and is closed first, so the disk starts from data that no game is
    // using.
    game = nullptr;
    ForgetfulDisk disk(data);
    Play(1);
    for (int second = 1, safe = 0; second <= 60; ++second) {
        Find<KV_SaveGroup>("PlayerConfigs").Set("Second", second);
        game->Run(1);
        auto& progress = Statics<PreferenceFile>();
        // Syncs at seconds 15, 30, 45 and 60 and merely commits in between, so a cut may cost some
        // seconds but none before the last sync.
        ASSERT_TRUE(second % 15 ? progress.Commit() : progress.CommitAndSync());
        if (progress.IsSynced()) safe = second;
        disk.Note(second, safe);
    }
    disk.Stop();
    game = nullptr;
    const char* wanted = std::getenv("ASHWALK_CUTS");
    int cuts = wanted ? std::atoi(wanted) : 20, done = 0;
    // Spreads the cuts evenly over the steps of the disk: 20 cuts over 100 steps make one at each
    // fifth step. With fewer steps than cuts, a step gets several, each with another chance.
    for (int step = 1; disk.GoOn(); ++step)
        for (; done < cuts * step / disk.CountSteps(); ++done) ExpectBattleAfter(disk, unsigned(done));
}

}  // namespace

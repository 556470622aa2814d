// What outlasts a run, whatever ends it: a kill, a damaged file, a full disk.
#include "engine/prefs/PreferenceFile.h"
#include "engine/system/Log.h"
#include "tests/BusyDisk.h"
#include "tests/ForgetfulDisk.h"
#include "tests/FullDisk.h"
#include "tests/RestartableGame.h"
#include <filesystem>
#include <sqlite3.h>
#include <sys/file.h>
#include <sys/syscall.h>
#include <sys/wait.h>
#include <csignal>
#include <fstream>
#include <thread>

namespace fs = std::filesystem;

static bool hasLocks = true;
/// Takes the place of the system's own call.
extern "C" int flock(int handle, int how) noexcept {
    if (hasLocks) return int(syscall(SYS_flock, handle, how));
    errno = ENOLCK;
    return -1;
}

namespace {

class PreferencesTest : public RestartableGame {
protected:
    fs::path file = data / "progress.db";

    /// Stores values that all tell the number of their round.
    void PlayRound(int round) {
        auto &plain = Preferences::Plain(), &hidden = Preferences::Hidden();
        plain.SetInt("round", round);
        hidden.SetDouble("amount", round / 4.0);
        hidden.SetText("group", std::string(std::size_t(round % 50) * 1000, 'x') + std::to_string(round));
        plain.Delete(fmt::format("only {}", round - 1));
        plain.SetBool(fmt::format("only {}", round), true);
        game->Step(1.0 / 60);
    }
    [[noreturn]] void PlayForEver(int tell) {
        Restart();
        for (int round = Preferences::Plain().GetInt("round") + 1;; ++round) {
            PlayRound(round);
            if (round % 10 == 0 && Statics<PreferenceFile>().Commit()) (void)!write(tell, &round, sizeof round);
        }
    }
    /// Another game, in a process of its own. After each tenth round its number can be read from `ear`.
    struct OtherGame { pid_t id; int ear; };
    OtherGame BeginOther() {
        int pipes[2];
        EXPECT_EQ(pipe(pipes), 0);
        pid_t id = fork();
        if (id == 0) PlayForEver(pipes[1]);
        close(pipes[1]);
        return {id, pipes[0]};
    }
    static void Kill(const OtherGame& other) {
        ::kill(other.id, SIGKILL);
        waitpid(other.id, nullptr, 0);
    }
    void ExpectOneRound(int atLeast) {
        Restart();
        auto &plain = Preferences::Plain(), &hidden = Preferences::Hidden();
        int round = plain.GetInt("round");
        EXPECT_GE(round, atLeast) << "what was committed is there";
        EXPECT_EQ(hidden.GetDouble("amount"), round / 4.0);
        std::string text = hidden.GetText("group");
        EXPECT_EQ(text.substr(std::min(text.size(), std::size_t(round % 50) * 1000)), round ? std::to_string(round) : "");
        EXPECT_EQ(plain.Has(fmt::format("only {}", round)), round > 0);
        EXPECT_FALSE(plain.Has(fmt::format("only {}", round - 1)));
    }
};

TEST_F(PreferencesTest, AKillAtAnyMomentLeavesAStateThatOnceWasTrue) {
    int last = 0;
    for (int kill = 0; kill < 24; ++kill) {
        OtherGame other = BeginOther();
        int first;
        if (kill % 4) ASSERT_EQ(read(other.ear, &first, sizeof first), sizeof first);  // else it is killed while it still starts
        std::this_thread::sleep_for(std::chrono::microseconds(kill * 2100));
        Kill(other);
        for (int told; read(other.ear, &told, sizeof told) == sizeof told;) last = told;
        close(other.ear);
        ExpectOneRound(last);
        game = nullptr;
    }
    EXPECT_GT(last, 100);
}

TEST_F(PreferencesTest, AKillWhileTheDiskIsBusyCostsAsLittle) {
    fs::path killed = data.string() + "-killed";
    auto& progress = (Restart(), Statics<PreferenceFile>());
    PlayRound(1);
    ASSERT_TRUE(progress.CommitAndSync());
    PlayRound(2);
    {
        BusyDisk disk;
        ASSERT_TRUE(progress.CommitAndSyncLog());
        std::this_thread::sleep_for(std::chrono::milliseconds(100));
        PlayRound(3);
        EXPECT_FALSE(progress.IsSynced());
        fs::copy(data, killed, fs::copy_options::recursive);
    }
    game = nullptr;
    fs::remove_all(data);
    fs::rename(killed, data);
    ExpectOneRound(3);
}

/// Cuts the power at every single write: what was synced is there, and a player who has lost more is told.
TEST_F(PreferencesTest, APowerCutCostsOnlyWhatTheDiskHasNotHeardOf) {
    ForgetfulDisk disk(data);
    Restart();
    auto& progress = Statics<PreferenceFile>();
    for (int round = 1, safe = 0; round <= 40; ++round) {
        PlayRound(round);
        bool hasWaited = round % 10 == 0;
        ASSERT_TRUE(!hasWaited ? progress.Commit() : round % 20 ? progress.CommitAndSyncLog() : progress.CommitAndSync());
        if (round % 20 == 11) progress.SyncSoon();
        while (round % 20 == 12 && !progress.IsSynced()) {
            game->Step(0.01);
            std::this_thread::sleep_for(std::chrono::milliseconds(10));
        }
        if (hasWaited || progress.IsSynced()) safe = round;
        disk.Note(round, safe);
    }
    game = nullptr;
    disk.Stop();
    LogCapture log;
    unsigned cuts = 0;
    for (; disk.GoOn() && !HasFailure(); ++cuts) {
        SCOPED_TRACE(cuts);
        disk.Cut(cuts % 8);
        ExpectOneRound(disk.GetSafe());
        auto rescue = Statics<PreferenceFile>().TakeRescue();
        bool isLess = Preferences::Plain().GetInt("round") < disk.GetNow();
        if (disk.GetSafe() && isLess) EXPECT_EQ(rescue, PreferenceFile::Rescue::Synced);
        if (cuts % 8 == 0) EXPECT_EQ(rescue, PreferenceFile::Rescue::None) << "a kill costs nothing";
        game = nullptr;
    }
    EXPECT_GT(cuts, 1000u);
}

static std::string BytesOf(const fs::path& file) {
    std::ifstream stream(file, std::ios::binary);
    return {std::istreambuf_iterator<char>(stream), {}};
}

TEST_F(PreferencesTest, TheLastGoodCopyHelpsOut) {
    Restart();
    Preferences::Plain().SetText("name", std::string(50'000, 'y'));
    Preferences::Hidden().SetInt("level", 40);
    game = nullptr;
    std::string good = BytesOf(file), zeroed = good, oneByte = good;
    std::fill_n(zeroed.begin() + 4096, 4096, '\0');
    std::size_t secret = good.find("secret");
    ASSERT_NE(secret, good.npos);
    oneByte[secret + 100] ^= 1;
    fs::remove(file);
    sqlite3* other;
    sqlite3_open(file.c_str(), &other);
    sqlite3_exec(other, "CREATE TABLE notes(text); INSERT INTO notes VALUES('mine')", nullptr, nullptr, nullptr);
    sqlite3_close(other);
    struct { const char* what; std::string bytes; bool isSetAside; } cases[] = {
        {"cut off", good.substr(0, good.size() / 2), true}, {"a hole", zeroed, true}, {"a text", "dear diary", true},
        {"another program's", BytesOf(file), true}, {"one wrong byte", oneByte, true}, {"empty", "", false}};
    int count = 0;
    for (auto& [what, bytes, isSetAside] : cases) {
        SCOPED_TRACE(what);
        std::ofstream(file, std::ios::binary) << bytes;
        LogCapture log;
        for (auto rescue : {PreferenceFile::Rescue::Copy, PreferenceFile::Rescue::None}) {
            Restart();
            EXPECT_EQ(Statics<PreferenceFile>().TakeRescue(), rescue);
            EXPECT_EQ(Preferences::Plain().GetText("name").size(), 50'000u);
            EXPECT_EQ(Preferences::Hidden().GetInt("level"), 40);
        }
        EXPECT_EQ(log.Has("was set aside"), isSetAside);
        game = nullptr;
        if (isSetAside) EXPECT_EQ(BytesOf(data / fmt::format("progress.damaged-{}.db", ++count)), bytes);
    }
    fs::remove(file);
    std::ofstream(data / "progress.copy.db", std::ios::binary) << oneByte;
    Restart();
    EXPECT_EQ(Statics<PreferenceFile>().TakeRescue(), PreferenceFile::Rescue::Rest);
    EXPECT_EQ(Preferences::Plain().GetText("name").size(), 50'000u) << "a copy with a wrong byte is better than none";
    game = nullptr;
    EXPECT_EQ(BytesOf(data / fmt::format("progress.damaged-{}.db", ++count)), oneByte);
    for (auto* gone : {"progress.db", "progress.copy.db"}) std::ofstream(data / gone) << "dear diary";
    Restart();
    EXPECT_EQ(Statics<PreferenceFile>().TakeRescue(), PreferenceFile::Rescue::Rest);
    EXPECT_EQ(Preferences::Hidden().GetInt("level"), 0);
    EXPECT_TRUE(Statics<PreferenceFile>().IsKeeping());
}

/// The killed game's log then begins with the commit that follows the backup's last one.
TEST_F(PreferencesTest, ABackupReplacesAGameThatWasKilledSoonAfterItsStart) {
    fs::path killed = data.string() + "-killed";
    for (int synced = 0; synced < 3; ++synced) {
        SCOPED_TRACE(synced);
        fs::remove_all(data);
        Restart();
        PlayRound(1);
        game = nullptr;
        std::string backup = BytesOf(file);
        Restart();
        for (int round = 2; round < 2 + synced; ++round) {
            PlayRound(round);
            ASSERT_TRUE(Statics<PreferenceFile>().CommitAndSync());
        }
        PlayRound(9);
        ASSERT_TRUE(Statics<PreferenceFile>().Commit());
        fs::copy(data, killed, fs::copy_options::recursive);
        game = nullptr;
        fs::remove_all(data);
        fs::rename(killed, data);
        std::ofstream(file, std::ios::binary) << backup;
        ExpectOneRound(1);
        EXPECT_EQ(Preferences::Plain().GetInt("round"), 1);
        game = nullptr;
    }
}

/// The killed game's log then fits the backup's file as well as its own.
TEST_F(PreferencesTest, ABackupOfTheFolderReplacesAGameThatWasKilledAtOnce) {
    fs::path backup = data.string() + "-backup", killed = data.string() + "-killed";
    Restart();
    PlayRound(1);
    game = nullptr;
    fs::copy(data, backup, fs::copy_options::recursive);
    Restart();
    for (int round = 2; round < 6; ++round) {
        Preferences::Plain().SetInt("round", round);
        ASSERT_TRUE(Statics<PreferenceFile>().Commit());
    }
    fs::copy(data, killed, fs::copy_options::recursive);
    game = nullptr;
    fs::remove_all(data);
    fs::rename(killed, data);
    fs::copy(backup, data, fs::copy_options::recursive | fs::copy_options::overwrite_existing);
    fs::remove_all(backup);
    ExpectOneRound(1);
    EXPECT_EQ(Preferences::Plain().GetInt("round"), 1);
}

/// The game syncs its log after a purchase, but what it tells the lock file only at the first commit.
TEST_F(PreferencesTest, WhatTheLogOfAnUnpluggedDiskHasIsKept) {
    fs::path lock = data / "progress.lock", unplugged = data.string() + "-unplugged";
    Restart();
    PlayRound(1);
    game = nullptr;
    std::string first = BytesOf(lock);
    Restart();
    for (int round = 2; round < 6; ++round) {
        Preferences::Plain().SetInt("round", round);
        ASSERT_TRUE(Statics<PreferenceFile>().Commit());
    }
    first.replace(8, 8, BytesOf(lock), 8, 8);  // in which run of the machine the disk got behind
    fs::copy(data, unplugged, fs::copy_options::recursive);
    game = nullptr;
    fs::remove_all(data);
    fs::rename(unplugged, data);
    std::ofstream(lock, std::ios::binary) << first;
    Restart();
    EXPECT_EQ(Preferences::Plain().GetInt("round"), 5);
}

/// An older progress of the player, or another computer's, after a game that has ended or that was killed and has left its log.
TEST_F(PreferencesTest, WhoPutsAnotherProgressThereGetsIt) {
    auto play = [&](int gold, int commits) {
        Restart();
        Preferences::Plain().SetInt("gold", gold);
        for (int i = 0; i < commits; ++i) {
            Preferences::Hidden().SetText(fmt::format("group {}", i % 9), std::string(9000, char('a' + i)));
            Statics<PreferenceFile>().Commit();
        }
        Statics<PreferenceFile>().CommitAndSync();
    };
    auto end = [&] { game = nullptr; return BytesOf(file); };
    play(1, 2);
    std::string anothers = end();
    play(2, 90);
    std::string anothersFurther = end();
    fs::remove_all(data);
    play(5, 5);
    std::string older = end();
    fs::path backup = data.string() + "-backup", killed = data.string() + "-killed", restarted = data.string() + "-restarted",
             ended = data.string() + "-ended";
    auto copy = [](const fs::path& from, const fs::path& to) {
        fs::copy(from, to, fs::copy_options::recursive | fs::copy_options::overwrite_existing);
    };
    copy(data, backup);
    play(40, 40);
    Preferences::Hidden().SetText("group 3", std::string(70'000, 'z'));
    Statics<PreferenceFile>().Commit();
    copy(data, killed);
    copy(data, restarted);
    std::fstream lock(restarted / "progress.lock", std::ios::binary | std::ios::in | std::ios::out);
    lock.seekp(8).put(char(lock.seekg(8).get() ^ 1));  // the machine's start
    lock.close();
    game = nullptr;
    copy(data, ended);
    play(60, 20);
    std::string further = end();
    struct { const char* what; const std::string& bytes; int gold; } cases[] = {
        {"older", older, 5}, {"another's", anothers, 1}, {"another's, who got further", anothersFurther, 2}, {"further", further, 60}};
    for (auto& before : {ended, killed, restarted})
        for (auto& [what, bytes, gold] : cases) {
            if (before == restarted && gold == 60) continue;  // a power cut may have taken back what the lock told
            SCOPED_TRACE(fmt::format("{} after {}", what, before.string()));
            game = nullptr;
            fs::remove_all(data);
            copy(before, data);
            std::ofstream(file, std::ios::binary) << bytes;
            for (int start = 0; start < 2; ++start) {
                Restart();
                EXPECT_EQ(Preferences::Plain().GetInt("gold"), gold);
                EXPECT_EQ(Preferences::Hidden().GetText("group 1").size(), 9000u);
                EXPECT_EQ(Statics<PreferenceFile>().TakeRescue(), PreferenceFile::Rescue::None) << "he knows it";
            }
            game = nullptr;
            fs::rename(data / "progress.replaced-1.db", file);
            Restart();
            EXPECT_EQ(Preferences::Plain().GetInt("gold"), 40) << "and what it replaced can be had back";
        }

    for (bool isPutBack : {true, false}) {
        game = nullptr;
        fs::remove_all(data);
        copy(killed, data);
        if (isPutBack) copy(backup, data);  // the whole folder, over what the killed game has left
        else fs::remove(data / "progress.lock");
        Restart();
        EXPECT_EQ(Preferences::Plain().GetInt("gold"), isPutBack ? 5 : 40);
        EXPECT_EQ(Preferences::Hidden().GetText("group 3").size(), isPutBack ? 9000u : 70'000u) << "the log goes on with its own file only";
        EXPECT_EQ(Preferences::Hidden().Has("group 8"), !isPutBack);
    }
    for (auto& folder : {backup, killed, restarted, ended}) fs::remove_all(folder);

    play(41, 3);
    std::fstream(file, std::ios::binary | std::ios::in | std::ios::out) << older;  // during the game, into the file that it uses
    Preferences::Plain().SetInt("gold", 42);
    for (int start = 0; start < 2; ++start) {
        Restart();
        EXPECT_EQ(Preferences::Plain().GetInt("gold"), 42) << "what he plays goes on";
        EXPECT_EQ(Preferences::Hidden().GetText("group 8").size(), 9000u);
    }
}

TEST_F(PreferencesTest, AFolderThatIsDeletedDuringTheGameComesBack) {
    LogCapture log;
    Restart();
    Preferences::Hidden().SetInt("level", 40);
    game->Step(0.1);
    std::error_code isWritten;  // the game may write its copy just now
    do fs::remove_all(data, isWritten); while (isWritten);
    Preferences::Plain().SetInt("gold", 5);
    EXPECT_TRUE(Statics<PreferenceFile>().Commit());
    Restart();
    EXPECT_EQ(Preferences::Hidden().GetInt("level"), 40);
    EXPECT_EQ(Preferences::Plain().GetInt("gold"), 5);
}

TEST_F(PreferencesTest, WhatTheDiskRefusesIsKeptForTheNextCommit) {
    Restart();
    LogCapture log;
    {
        FullDisk disk(100'000);
        Preferences::Hidden().SetText("much", std::string(200'000, 'z'));
        EXPECT_FALSE(Statics<PreferenceFile>().Commit());
        EXPECT_FALSE(Statics<PreferenceFile>().Commit());
        EXPECT_EQ(log.lines.size(), 1u) << "said once, not ten times a second";
        EXPECT_FALSE(Statics<PreferenceFile>().IsKeeping());
    }
    EXPECT_TRUE(Statics<PreferenceFile>().Commit());
    Restart();
    EXPECT_EQ(Preferences::Hidden().GetText("much").size(), 200'000u);

    game = nullptr;
    {
        FullDisk disk(0);
        Restart();
        EXPECT_EQ(Statics<PreferenceFile>().GetTrouble(), PreferenceFile::Trouble::Refused);
        EXPECT_EQ(Preferences::Hidden().GetText("much").size(), 200'000u) << "seen, though nothing can be kept";
        Preferences::Plain().SetInt("gold", 5);
    }
    EXPECT_TRUE(Statics<PreferenceFile>().Commit());
    Restart();
    EXPECT_EQ(Preferences::Hidden().GetText("much").size(), 200'000u);
    EXPECT_EQ(Preferences::Plain().GetInt("gold"), 5);
}

TEST_F(PreferencesTest, SimulatedTimeGoesOnAfterAKill) {
    pid_t player = fork();
    if (player == 0) {
        Restart();
        game->Run(600);
        PlayRound(1);
        Statics<PreferenceFile>().Commit();
        ::kill(getpid(), SIGKILL);
    }
    waitpid(player, nullptr, 0);
    Restart();
    EXPECT_GE(Time::DeviceNow(), *DateTime::Parse("2026-01-05T08:10:00"));
}

TEST_F(PreferencesTest, NobodyElseOnTheMachineCanReadThem) {
    Restart();
    PlayRound(1);
    ASSERT_TRUE(Statics<PreferenceFile>().Commit());
    for (auto& entry : fs::directory_iterator(data))
        if (entry.is_regular_file()) EXPECT_EQ(entry.status().permissions(), fs::perms::owner_read | fs::perms::owner_write) << entry.path();
}

TEST_F(PreferencesTest, AFolderOnANetworkMayOnlyHaveSQLitesLocks) {
    hasLocks = false;
    OtherGame other = BeginOther();
    int round = 0;
    EXPECT_EQ(read(other.ear, &round, sizeof round), sizeof round);
    {
        LogCapture log;
        Restart();
        EXPECT_TRUE(log.Has("another game is using it"));
    }
    Kill(other);
    close(other.ear);
    hasLocks = true;
    ExpectOneRound(round);
}

TEST_F(PreferencesTest, ASecondGameLeavesTheFirstOnesProgressAlone) {
    using enum PreferenceFile::Trouble;
    Restart();
    Preferences::Plain().SetInt("gold", 5);
    game = nullptr;
    for (bool playsOn : {false, true}) {  // whether the first game does
        int first = open((data / "progress.lock").c_str(), O_RDWR);
        flock(first, LOCK_EX);
        LogCapture log;
        Restart();
        EXPECT_TRUE(log.Has("another game is using it"));
        EXPECT_EQ(Preferences::Plain().GetInt("gold"), 5) << "it shows what is there";
        Preferences::Plain().SetInt("gold", 6);
        EXPECT_FALSE(Statics<PreferenceFile>().Commit());
        if (playsOn) {
            sqlite3* other;
            sqlite3_open(file.c_str(), &other);
            sqlite3_exec(other, "DELETE FROM preferences WHERE CAST(key AS TEXT) = 'simulated_clock'", nullptr, nullptr, nullptr);
            sqlite3_close(other);
        }
        close(first);
        EXPECT_EQ(Statics<PreferenceFile>().Commit(), !playsOn);
        EXPECT_EQ(Statics<PreferenceFile>().GetTrouble(), playsOn ? MovedOn : None);
        Restart();
        EXPECT_EQ(Preferences::Plain().GetInt("gold"), playsOn ? 5 : 6);
        Preferences::Plain().SetInt("gold", 5);
        game = nullptr;
    }
}

}  // namespace

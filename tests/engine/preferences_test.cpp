// What outlasts a run, whatever ends it: a kill, a damaged file, a full disk.
#include "engine/prefs/PreferenceFile.h"
#include "engine/system/Log.h"
#include "tests/RestartableGame.h"
#include <sqlite3.h>
#include <sys/file.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <csignal>
#include <fstream>
#include <thread>

namespace fs = std::filesystem;

namespace {

class PreferencesTest : public RestartableGame {
protected:
    fs::path file = data / "progress.db";

    /// Plays until it is killed. Every value tells the number of its round; after each tenth the parent hears of it.
    [[noreturn]] void Play(int tell) {
        Restart();
        auto &plain = Preferences::Plain(), &hidden = Preferences::Hidden();
        for (int round = plain.GetInt("round") + 1;; ++round) {
            plain.SetInt("round", round);
            hidden.SetDouble("amount", round / 4.0);
            hidden.SetText("group", std::string(std::size_t(round % 50) * 1000, 'x') + std::to_string(round));
            plain.Delete(fmt::format("only {}", round - 1));
            plain.SetBool(fmt::format("only {}", round), true);
            game->Step(1.0 / 60);
            if (round % 10 == 0 && Statics<PreferenceFile>().Commit()) (void)!write(tell, &round, sizeof round);
        }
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
        game = nullptr;
    }
};

TEST_F(PreferencesTest, AKillAtAnyMomentLeavesAStateThatOnceWasTrue) {
    int last = 0;
    for (int kill = 0; kill < 24; ++kill) {
        int pipes[2];
        ASSERT_EQ(pipe(pipes), 0);
        pid_t player = fork();
        if (player == 0) Play(pipes[1]);
        close(pipes[1]);
        int first;
        if (kill % 4) ASSERT_EQ(read(pipes[0], &first, sizeof first), sizeof first);  // else while it still starts
        std::this_thread::sleep_for(std::chrono::microseconds(kill * 2100));
        ::kill(player, SIGKILL);
        waitpid(player, nullptr, 0);
        for (int told; read(pipes[0], &told, sizeof told) == sizeof told;) last = told;
        close(pipes[0]);
        ExpectOneRound(last);
    }
    EXPECT_GT(last, 100);
}

TEST_F(PreferencesTest, ADamagedFileIsSetAsideAndTheGameStarts) {
    Restart();
    Preferences::Plain().SetText("name", std::string(50'000, 'y'));
    game = nullptr;
    std::string good(fs::file_size(file), '\0');
    std::ifstream(file).read(good.data(), std::streamsize(good.size()));
    fs::remove(file);
    sqlite3* other;
    sqlite3_open(file.c_str(), &other);
    sqlite3_exec(other, "CREATE TABLE notes(text); INSERT INTO notes VALUES('mine')", nullptr, nullptr, nullptr);
    sqlite3_close(other);
    std::string foreign(fs::file_size(file), '\0');
    std::ifstream(file).read(foreign.data(), std::streamsize(foreign.size()));

    std::string zeroed = good;
    std::fill_n(zeroed.begin() + 4096, 4096, '\0');
    struct { const char* what; std::string bytes; bool isSetAside; } cases[] = {
        {"cut off", good.substr(0, good.size() / 2), true}, {"a hole", zeroed, true}, {"a text", "dear diary", true},
        {"another program's", foreign, true}, {"empty", "", false}};
    int count = 0;
    for (auto& [what, bytes, isSetAside] : cases) {
        SCOPED_TRACE(what);
        std::ofstream(file) << bytes;
        LogCapture log;
        Restart();
        EXPECT_EQ(log.Has("was set aside"), isSetAside);
        EXPECT_EQ(Preferences::Plain().GetText("name"), "");
        Preferences::Plain().SetText("name", "new");
        Restart();
        EXPECT_EQ(Preferences::Plain().GetText("name"), "new");
        game = nullptr;
        if (isSetAside) EXPECT_EQ(fs::file_size(data / fmt::format("progress.damaged-{}.db", ++count)), bytes.size());
        fs::remove(file);
    }
}

TEST_F(PreferencesTest, WhatTheDiskRefusesIsKeptForTheNextCommit) {
    Restart();
    rlimit before{}, full{};
    getrlimit(RLIMIT_FSIZE, &before);
    full = {.rlim_cur = 100'000, .rlim_max = before.rlim_max};
    std::signal(SIGXFSZ, SIG_IGN);
    setrlimit(RLIMIT_FSIZE, &full);
    LogCapture log;
    Preferences::Hidden().SetText("much", std::string(200'000, 'z'));
    EXPECT_FALSE(Statics<PreferenceFile>().Commit());
    EXPECT_FALSE(Statics<PreferenceFile>().Commit());
    setrlimit(RLIMIT_FSIZE, &before);
    EXPECT_EQ(log.lines.size(), 1u) << "said once, not ten times a second";
    EXPECT_TRUE(Statics<PreferenceFile>().Commit());
    Restart();
    EXPECT_EQ(Preferences::Hidden().GetText("much").size(), 200'000u);
}

TEST_F(PreferencesTest, ASecondGameLeavesTheFirstOnesProgressAlone) {
    Restart();
    Preferences::Plain().SetInt("gold", 5);
    game = nullptr;
    int first = open((data / "progress.lock").c_str(), O_RDWR);
    flock(first, LOCK_EX);
    LogCapture log;
    Restart();
    EXPECT_TRUE(log.Has("another game is using it"));
    Preferences::Plain().SetInt("gold", 0);
    game = nullptr;
    close(first);
    Restart();
    EXPECT_EQ(Preferences::Plain().GetInt("gold"), 5);
}

}  // namespace

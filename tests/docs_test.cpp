// What docs/adding.md shows to newcomers is complete, and is met by playing, just as it stands there.
#include "app/console/AllCommands.h"
#include "engine/data/ContentCheck.h"
#include "engine/figure/FigureLibrary.h"
#include "engine/system/Folders.h"
#include "engine/system/Log.h"
#include "engine/text/Texts.h"
#include "engine/ui/layout/ScreenCheck.h"
#include "game/allies/data/AllyData.h"
#include "game/progression/quests/QuestData.h"
#include "game/ui/windows/UIGenericWindow.h"
#include "tests/Finger.h"
#include <filesystem>
#include <fstream>
#include <regex>

namespace fs = std::filesystem;

/// Where the page names the next free places, and which those are by now.
static std::vector<std::pair<std::regex, std::string>> FindPlaces() {
    Application game{{.content = Folders::Game() / "tests/engine/content", .simulated = DateTime()}};
    auto& content = Statics<Content>();
    content.Load(Folders::Game() / "content");  // but not enabled: then there are all the quests that follow from them
    auto quest = "$01" + std::to_string(content.All<QuestData>().size() + 1), ally = "$01" + std::to_string(content.All<AllyData>().size() + 1);
    return {{std::regex(R"((Quest|QuestChain.Quests", "place": )\d+)"), quest}, {std::regex(R"((Roster.allies", "place": )\d+)"), ally}};
}

TEST(Docs, WhatNewcomersCopyWorks) {
    fs::path folder = fs::path(testing::TempDir()) / fmt::format("ashwalk-docs-{}", getpid());
    fs::create_directories(folder);
    fs::copy(Folders::Game() / "content", folder / "content", fs::copy_options::recursive);
    std::vector<std::string> commands;  // a line that begins with `take_weapon FryingPan`
    auto places = FindPlaces();
    std::ifstream page(Folders::Game() / "docs/adding.md");
    std::ofstream file;
    for (std::string line; std::getline(page, line);) {
        for (auto& [said, now] : places) line = std::regex_replace(line, said, now);
        if (line.starts_with("// content/")) {
            fs::create_directories((folder / line.substr(3)).parent_path());
            file = std::ofstream(folder / line.substr(3));
        } else if (line == "```") file.close();
        else if (file.is_open()) file << line << '\n';
        else if (line.size() > 1 && line[0] == '`' && std::islower(line[1])) commands.push_back(line.substr(1, line.find('`', 1) - 1));
    }
    ASSERT_GE(commands.size(), 5u);
    {
        Application game{{.content = folder / "content", .seed = 3, .simulated = DateTime::Parse("2026-01-05T08:00:00")}};
        auto& content = Statics<Content>();
        for (auto& problems : {content.GetProblems(), content.Check().GetProblems(), Statics<Texts>().GetProblems(), Figures().Check(), ScreenCheck().Run()})
            for (auto& problem : problems) ADD_FAILURE() << problem;
        game.LoadScene("05_Main");
        game.Run(2);
        Finger::SkipTutorials();
        int errors = Log::CountErrors();
        for (auto& command : commands) AllCommands::Run(command), game.Run(2);
        Finger(game).Tap("Recipe");
        EXPECT_EQ(TheWorld().FindAll<UIGenericWindow>([](UIGenericWindow& one) { return one.IsOpen(); }).size(), 1u);
        EXPECT_EQ(Log::CountErrors(), errors);
    }
    fs::remove_all(folder);
}

// Tries out the examples in docs/adding.md just as they stand there: each is complete, and a player meets what it adds.
#include "app/console/AllCommands.h"
#include "engine/data/ContentCheck.h"
#include "engine/figure/FigureLibrary.h"
#include "engine/system/Folders.h"
#include "engine/text/Texts.h"
#include "engine/ui/layout/ScreenCheck.h"
#include "game/allies/data/AllyData.h"
#include "game/progression/quests/QuestData.h"
#include "game/ui/windows/UIGenericWindow.h"
#include "tests/EnterBattle.h"
#include "tests/Finger.h"
#include <filesystem>
#include <fstream>
#include <map>
#include <regex>

namespace fs = std::filesystem;

/// Where the page names the next free places of quests and allies, and which those are by now.
static std::vector<std::pair<std::regex, std::string>> FindPlaces(const fs::path& folder) {
    Application game{{.content = Folders::Game() / "tests/engine/content", .simulated = DateTime()}};
    auto& content = Statics<Content>();
    content.Load(folder);  // not enabled: that would add the quests which the game makes at the end of the chain
    auto quest = "$01" + std::to_string(content.All<QuestData>().size() + 1), ally = "$01" + std::to_string(content.All<AllyData>().size() + 1);
    return {{std::regex(R"((Quest|QuestChain.Quests", "place": )\d+)"), quest}, {std::regex(R"((Roster.allies", "place": )\d+)"), ally}};
}

using Files = std::map<std::string, std::string>;  // by their paths

struct Page {
    std::vector<Files> recipes;         // each below a heading of its own
    std::vector<std::string> commands;  // a line that begins with `take_weapon FryingPan`
};

static Page ReadPage(const fs::path& folder) {
    Page read;
    auto places = FindPlaces(folder / "content");
    std::ifstream page(Folders::Game() / "docs/adding.md");
    std::string* file = nullptr;
    for (std::string line; std::getline(page, line);) {
        for (auto& [said, now] : places) line = std::regex_replace(line, said, now);
        if (line.starts_with("## ")) read.recipes.emplace_back();
        else if (line.starts_with("// content/")) file = &read.recipes.back()[line.substr(3)];
        else if (line == "```") file = nullptr;
        else if (file) *file += line + '\n';
        else if (line.size() > 1 && line[0] == '`' && std::islower(line[1])) read.commands.push_back(line.substr(1, line.find('`', 1) - 1));
    }
    return read;
}

static void Copy(const Files& recipe, const fs::path& folder) {
    for (auto& [path, text] : recipe) {
        fs::create_directories((folder / path).parent_path());
        std::ofstream(folder / path) << text;
    }
}

static void ExpectNoMistakes(const std::string& in) {
    auto& content = Statics<Content>();
    for (auto& problems : {content.GetProblems(), content.Check().GetProblems(), Statics<Texts>().GetProblems(), Figures().Check(), ScreenCheck().Run()})
        for (auto& problem : problems) ADD_FAILURE() << in << ": " << problem;
}

TEST(Docs, WhatNewcomersCopyWorks) {
    fs::path folder = fs::path(testing::TempDir()) / fmt::format("ashwalk-docs-{}", getpid()), own = folder / "content/bakery";
    fs::create_directories(folder);
    fs::copy(Folders::Game() / "content", folder / "content", fs::copy_options::recursive);
    fs::remove_all(own);  // a developer may have tried out the same example
    auto [recipes, commands] = ReadPage(folder);
    ASSERT_GE(recipes.size(), 7u);
    ASSERT_GE(commands.size(), 5u);
    const Files& words = recipes.back();
    for (auto& recipe : recipes) {
        fs::remove_all(own);
        Copy(words, folder);
        Copy(recipe, folder);
        Application game{{.content = folder / "content", .simulated = DateTime()}};
        ExpectNoMistakes(recipe.begin()->first + " alone");
    }
    for (auto& recipe : recipes) Copy(recipe, folder);
    {
        Application game{{.content = folder / "content", .seed = 3, .simulated = DateTime::Parse("2026-01-05T08:00:00")}};
        ExpectNoMistakes("all together");
        EnterBattle(game);
        for (auto& command : commands) {
            AllCommands::Run(command);
            game.Run(2);
        }
        Finger finger(game);
        finger.Tap("OpenSettings");
        finger.Tap("Recipe");
        auto popups = TheWorld().FindAll<UIGenericWindow>([](UIGenericWindow& one) { return one.IsOpen() && one.openPopup->name == "OpenRecipe"; });
        ASSERT_EQ(popups.size(), 1u);
        finger.Tap(popups[0]->buttonClose->GetObject());
    }
    fs::remove_all(folder);
}

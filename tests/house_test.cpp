// Holds the rooms of the house in their order, so that a change high up doesn't rebuild what lies below it; and finds what lies around
// in the content.
#include "engine/data/Json.h"
#include "engine/system/Folders.h"
#include <gtest/gtest.h>
#include <deque>
#include <filesystem>
#include <fstream>
#include <map>
#include <regex>

namespace {

/// Lowest first. A room includes nothing from a higher one.
const std::vector<std::string> roomsInOrder = {
    "engine", "game/core", "game/audio_fx", "game/startup", "game/ui", "game/save", "game/ads", "game/economy", "game/level",
    "game/hero", "game/allies", "game/perks", "game/camp", "game/expeditions", "game/store", "game/progression", "game/sidegames",
    "game/services", "game/tutorial", "game/facade", "game/migration", "game/analytics", "game/spare"};

std::size_t HeightOf(const std::string& path) {
    for (std::size_t i = 0; i < roomsInOrder.size(); ++i) if (path.starts_with(roomsInOrder[i] + "/")) return i;
    ADD_FAILURE() << path << " is in no known room: add its folder to roomsInOrder in " __FILE__;
    return 0;
}

/// What lies directly in game/hero/ and the like (types.h, HeroShared.h) is there for everybody, as low as game/core.
bool IsForAll(const std::string& path) { return path.starts_with("game/") && std::ranges::count(path, '/') == 2; }

std::string Advice(const std::string& from, const std::string& to) {
    if (from.starts_with("engine/")) return to.starts_with("game/") ? "the engine must not know the game" : "";
    if (to.starts_with("game/analytics/") && !IsForAll(to) && !from.starts_with("game/analytics/"))
        return "reports stand on top of the house: tell what happens to what lies directly in game/analytics/";
    if (IsForAll(to)) return "";
    if (HeightOf(to) <= (IsForAll(from) && from.ends_with(".h") ? 1 : HeightOf(from))) return "";
    if (!from.ends_with(".h"))
        return "this room knows none above it: move the file there, or let the one above register, as RewardWay, or hear an event";
    return "a header takes nothing from a higher room. Declare the class in place of the include (Ref<T> is content with that), or "
           "put what both need directly in the folder of its room, as game/hero/HeroShared.h";
}

TEST(House, NobodyReachesUp) {
    const std::filesystem::path root = Folders::Game();
    for (auto* top : {"engine", "game"})
        for (auto& entry : std::filesystem::recursive_directory_iterator(root / top)) {
            std::string from = entry.path().lexically_relative(root), line;
            if (!entry.is_regular_file()) continue;
            for (std::ifstream file(entry.path()); std::getline(file, line);)
                if (line.starts_with("#include \"")) {
                    std::string to = line.substr(10, line.find('"', 10) - 10), advice = Advice(from, to);
                    if (!advice.empty()) ADD_FAILURE() << from << " includes " << to << ": " << advice;
                }
        }
}

/// Who searches for an asset finds all who hold it.
TEST(House, WhatFieldsHoldHasOneName) {
    static const std::regex usual(R"(^ +Usual<[^;]*> (\w[^;]*);)"), field(R"x((\w+)(?:\{"(\w+)"\})?(?:, |$))x");
    std::map<std::string, std::string> nameOf;  // of each asset
    for (auto& entry : std::filesystem::recursive_directory_iterator(Folders::Game() / "game")) {
        std::string line;
        if (entry.path().extension() != ".h") continue;
        for (std::ifstream file(entry.path()); std::getline(file, line);) {
            std::smatch fields;
            if (!std::regex_search(line, fields, usual)) continue;
            std::string list = fields[1];
            for (std::sregex_iterator one(list.begin(), list.end(), field), end; one != end; ++one) {
                std::string name = (*one)[1], asset = (*one)[2].matched ? std::string((*one)[2]) : name;
                name[0] = char(std::toupper(name[0])), asset[0] = char(std::toupper(asset[0]));
                auto& known = nameOf.try_emplace(asset, name).first->second;
                EXPECT_EQ(known, name) << entry.path() << ": @" << asset << " has two names";
            }
        }
    }
    EXPECT_GT(nameOf.size(), 100u);
}

// ---- what was forgotten

using Words = std::map<std::string, int, std::less<>>;

void AddWords(std::string_view text, Words& words) {
    auto isLetter = [](char c) { return std::isalnum(static_cast<unsigned char>(c)) || c == '_'; };
    for (std::size_t begin = 0, end; begin < text.size(); begin = end + 1) {
        for (end = begin; end < text.size() && isLetter(text[end]);) ++end;
        if (end > begin) ++words[std::string(text.substr(begin, end - begin))];
    }
    ++words[std::string(text)];  // a product's name has dots
}

void AddWords(const JsonValue& value, Words& words) {
    AddWords(value.GetText(), words);
    for (auto& item : value.GetItems()) AddWords(item, words);
    for (auto& [key, member] : value.GetMembers()) {
        ++words[std::string(key.GetText())];
        if (key.GetText() != "name" && key.GetText() != "about") AddWords(member, words);
    }
}

std::string ReadAll(const std::filesystem::path& file) { return {std::istreambuf_iterator(std::ifstream(file).rdbuf()), {}}; }

TEST(House, NothingInTheContentIsForgotten) {
    namespace fs = std::filesystem;
    std::string sources;
    Words code, asked;
    std::deque<JsonDocument> documents;
    for (auto* top : {"engine", "game", "app", "tests"})
        for (auto& entry : fs::recursive_directory_iterator(Folders::Game() / top))
            if (entry.is_regular_file()) sources += ReadAll(entry);
    AddWords(sources, code);
    for (auto& entry : fs::recursive_directory_iterator(Folders::Game() / "content")) {
        std::string path = entry.path().lexically_relative(Folders::Game());
        if (path.ends_with(".json") && !path.ends_with("texts.json") && path.find("/look/") == path.npos && path.find("/figures/") == path.npos)
            documents.emplace_back(path, ReadAll(entry));
    }
    for (auto& document : documents)
        for (auto& [type, assets] : document.GetRoot().GetMembers())
            if (type.GetText() == "joins") AddWords(assets, asked);
            else for (auto& [_, fields] : assets.GetMembers()) AddWords(fields, asked);
    for (auto& document : documents)
        for (auto& [type, assets] : document.GetRoot().GetMembers()) {
            std::string kind(type.GetText());
            if (kind == "joins" || kind == "SceneTemplate") continue;  // --scene shows it
            // of some kinds the game takes whatever there is; of templates only checks do
            if (kind != "Template" && sources.find("All<" + kind + ">") != sources.npos) continue;
            bool isEvent = kind.starts_with("Shared") && kind.ends_with("Event");  // somebody raises it, and somebody hears it
            for (auto& [key, _] : assets.GetMembers()) {
                std::string name(key.GetText()), asField = name;
                asField[0] = char(std::tolower(asField[0]));
                if (asked[name] < (isEvent ? 2 : 1) && !code.contains(name) && !code.contains(asField))
                    ADD_FAILURE() << document.Where(key) << ": nobody " << (isEvent && asked[name] ? "raises, or nobody hears," : "uses") << " the " << kind << " \"" << name << "\"";
            }
        }
}

}  // namespace

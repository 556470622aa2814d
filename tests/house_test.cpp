// Holds the rooms of the house in their order, so that a change high up doesn't rebuild what lies below it.
#include "engine/system/Folders.h"
#include <gtest/gtest.h>
#include <filesystem>
#include <fstream>

namespace {

/// Lowest first. The headers of a room include nothing from a higher one; source files may, but for those of rooms that know their place.
const std::vector<std::string> roomsInOrder = {
    "engine", "game/core", "game/audio_fx", "game/startup", "game/ui", "game/save", "game/ads", "game/economy", "game/level",
    "game/hero", "game/allies", "game/perks", "game/progression", "game/camp", "game/expeditions", "game/sidegames", "game/store",
    "game/services", "game/tutorial", "game/facade", "game/migration", "game/analytics", "game/spare"};

std::size_t HeightOf(const std::string& path) {
    for (std::size_t i = 0; i < roomsInOrder.size(); ++i) if (path.starts_with(roomsInOrder[i] + "/")) return i;
    ADD_FAILURE() << path << " is in no known room: add its folder to roomsInOrder in " __FILE__;
    return 0;
}

/// What lies directly in game/hero/ and the like (types.h, HeroShared.h) is there for everybody, as low as game/core.
bool IsForAll(const std::string& path) { return path.starts_with("game/") && std::ranges::count(path, '/') == 2; }

/// What the fighters and all above them build on: their source files, too, take nothing from above.
bool KnowsItsPlace(const std::string& path) {
    return HeightOf(path) <= HeightOf("game/level/");
}

std::string Advice(const std::string& from, const std::string& to) {
    if (from.starts_with("engine/")) return to.starts_with("game/") ? "the engine must not know the game" : "";
    if (to.starts_with("game/analytics/") && !IsForAll(to) && !from.starts_with("game/analytics/"))
        return "reports stand on top of the house: tell what happens to what lies directly in game/analytics/";
    if (IsForAll(to) || (!from.ends_with(".h") && !KnowsItsPlace(from))) return "";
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

}  // namespace

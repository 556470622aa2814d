#include "game/save/versions/GameVersionsController.h"
#include "engine/object/Contains.h"
#include "engine/system/Application.h"
#include "game/core/library/Utility.h"
#include "game/save/KV_SaveGroup.h"
#include <charconv>

REGISTER(GameVersionsController);

static std::vector<int> NumbersOf(std::string_view version) {
    std::vector<int> numbers;
    for (auto& part : Utility::Split(version, '.')) std::from_chars(part.data(), part.data() + part.size(), numbers.emplace_back());
    while (!numbers.empty() && numbers.back() == 0) numbers.pop_back();  // 1.0 is 1
    return numbers;
}

bool GameVersionsController::CurrentVersionIsHigher(std::string_view other) {
    return NumbersOf(Application::version) > NumbersOf(other);
}
bool GameVersionsController::CurrentVersionIsLesser(std::string_view other) {
    return NumbersOf(Application::version) < NumbersOf(other);
}

void GameVersionsController::OnCreate() {
    TheWorld().Keep(GetObject());
    LoadVersions();
    TryAddCurrentVersion();
}

void GameVersionsController::LoadVersions() { GameVersions = Utility::Split(playerConfigs->Get("Versions", ""), '/'); }

void GameVersionsController::TryAddCurrentVersion() {
    std::string current(Application::version);
    if (Contains(GameVersions, current)) return;
    GameVersions.push_back(current);
    playerConfigs->Set("Versions", playerConfigs->Get("Versions", "") + "/" + current);
}

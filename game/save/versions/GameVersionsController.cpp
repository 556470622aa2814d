#include "game/save/versions/GameVersionsController.h"
#include "engine/object/Contains.h"
#include "engine/system/Application.h"
#include "game/save/KV_SaveGroup.h"
#include <charconv>

REGISTER(GameVersionsController);

static std::vector<std::string> Split(std::string_view text, char at) {
    std::vector<std::string> parts;
    while (!text.empty()) {
        std::string_view part = text.substr(0, text.find(at));
        text.remove_prefix(std::min(text.size(), part.size() + 1));
        if (!part.empty()) parts.emplace_back(part);
    }
    return parts;
}

static std::vector<int> NumbersOf(std::string_view version) {
    std::vector<int> numbers;
    for (auto& part : Split(version, '.')) std::from_chars(part.data(), part.data() + part.size(), numbers.emplace_back());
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

void GameVersionsController::LoadVersions() { GameVersions = Split(playerConfigs->Get("Versions", ""), '/'); }

void GameVersionsController::TryAddCurrentVersion() {
    std::string current(Application::version);
    if (Contains(GameVersions, current)) return;
    GameVersions.push_back(current);
    playerConfigs->Set("Versions", playerConfigs->Get("Versions", "") + "/" + current);
}

#include "game/level/run/LevelConfiguration.h"
#include "game/level/sheet/LevelsSheetImporter.h"
#include <fmt/format.h>
#include <array>
#include <charconv>
#include <stdexcept>

using namespace LevelImporterHandler;

static int ReadCount(std::string_view text) {
    int number = 0;
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    if (error != std::errc() || end != text.data() + text.size() || number < 0) throw std::runtime_error(fmt::format("\"{}\" is no number", text));
    return number;
}

const std::string& LevelDataImportValue::GetHorde(int index) const {
    static const std::string none;
    if (Hordes.empty()) return none;
    return index >= 0 && index < int(Hordes.size()) ? Hordes[index] : Hordes.front();
}

LevelEnvironment LevelImporterHandler::GetLevelEnvironment(std::string_view name) {
    using enum LevelEnvironment;
    static constexpr std::pair<std::string_view, LevelEnvironment> places[] = {
        {"Street", Street}, {"Survivor Base", SurvivorBase}, {"Route 66", Route66}, {"Graveyard", Graveyard}, {"Beach", Beach},
        {"Sewer", Sewer}, {"Snowy Woods", SnomyWoods}, {"Port", Port}, {"Subway", Subway}, {"Bank", Bank}};
    for (auto& [known, place] : places) if (known == name) return place;
    return Woods;
}

static SpawnEnemiesConfig ReadAmount(std::string_view text) {
    std::size_t dash = text.find('-');
    if (dash == text.npos) return {.AmountEnemies = ReadCount(text)};
    return {.IsRandAmountEnemies = true, .RandAmountEnemies = {ReadCount(text.substr(0, dash)), ReadCount(text.substr(dash + 1))}};
}

SlotLevel LevelImporterHandler::CreateSlot(std::string_view horde) {
    static constexpr std::array order{EnemyClass::Dog, EnemyClass::Brute, EnemyClass::Undead, EnemyClass::Sweller, EnemyClass::Dragger};
    SlotLevel slot{.AfterPath = 2};
    std::string_view rest = horde;
    for (EnemyClass kind : order) {
        std::size_t end = rest.find(',');
        if (end == rest.npos && kind != order.back()) throw std::runtime_error(fmt::format("the horde \"{}\" needs five numbers", horde));
        std::string_view amount = rest.substr(0, end);
        if (amount != "0") slot.SlotEnemies.CommonEnemies[kind] = ReadAmount(amount);
        rest.remove_prefix(end == rest.npos ? rest.size() : end + 1);
    }
    return slot;
}

std::unique_ptr<LevelConfiguration> LevelImporterHandler::CreateLevel(const LevelDataImportValue& row) {
    auto level = std::make_unique<LevelConfiguration>();
    level->Environment = GetLevelEnvironment(row.Environment);
    level->SurvivedAward.Currency = Currency::Ingot;
    level->SurvivedAward.Value = float(ReadCount(row.IngotsReward));
    int hordes = row.HordesAmount.empty() ? 0 : ReadCount(row.HordesAmount);
    for (int i = 0; i < hordes; ++i) level->Slots.push_back(CreateSlot(row.GetHorde(i)));
    return level;
}

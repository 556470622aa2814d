#include "game/level/sheet/LevelsSheetImporter.h"
#include "engine/data/Content.h"
#include "game/level/run/LevelConfiguration.h"
#include <fmt/format.h>
#include <algorithm>
#include <stdexcept>

using Cells = std::vector<std::string>;

/// A cell in quotes may hold commas.
static Cells ReadCells(std::string_view line) {
    Cells cells(1);
    bool isQuoted = false;
    for (char letter : line) {
        if (letter == '"') isQuoted = !isQuoted;
        else if (letter == ',' && !isQuoted) cells.emplace_back();
        else if (letter != '\r') cells.back() += letter;
    }
    return cells;
}

static LevelDataImportValue ReadRow(const Cells& titles, const Cells& cells) {
    auto cell = [&](std::string_view title) {
        std::size_t at = std::size_t(std::ranges::find(titles, title) - titles.begin());
        return at < cells.size() && at < titles.size() ? cells[at] : std::string();
    };
    LevelDataImportValue row{cell("Environment"), cell("IngotsReward"), cell("HordesAmount"), {}};
    for (int i = 1; i <= 15 && std::ranges::count(titles, fmt::format("Horde{}", i)); ++i) row.Hordes.push_back(cell(fmt::format("Horde{}", i)));
    return row;
}

LevelsSheetImporter::LevelsSheetImporter(std::string_view sheet) {
    if (constexpr std::string_view mark = "\xEF\xBB\xBF"; sheet.starts_with(mark)) sheet.remove_prefix(mark.size());  // many programs begin UTF-8 with it
    Cells titles;
    for (int number = 1; !sheet.empty(); ++number) {
        std::size_t end = std::min(sheet.find('\n'), sheet.size());
        Cells cells = ReadCells(sheet.substr(0, end));
        sheet.remove_prefix(std::min(end + 1, sheet.size()));
        if (std::ranges::all_of(cells, &std::string::empty)) continue;
        if (titles.empty()) { titles = std::move(cells); continue; }
        try {
            levels.push_back(LevelImporterHandler::CreateLevel(ReadRow(titles, cells)));
        } catch (const std::exception& problem) {
            throw std::runtime_error(fmt::format("line {}: {}", number, problem.what()));
        }
    }
    if (levels.empty()) throw std::runtime_error("there are no levels");
}

LevelsSheetImporter::~LevelsSheetImporter() = default;

void LevelsSheetImporter::PlayOnRoad() const {
    auto& road = *Statics<Content>().Find<LevelPack>("Road");
    road.Levels.clear();
    for (auto& level : levels) road.Levels.emplace_back(level.get());
}

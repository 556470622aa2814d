// Levels as designers plan them in a spreadsheet, one in each row, saved as comma-separated text:
//
//   Environment,IngotsReward,HordesAmount,Horde1,Horde2
//   Snowy Woods,40,2,"3,0,5-8,0,1","0,0,12,0,0"
//
// A horde has the numbers of dogs, brutes, undead, swellers and draggers, in this order; "5-8" means a random number from 5 to 8.
// build/release/ashwalk --levels FILE plays them.
#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <vector>

class LevelConfiguration;
struct SlotLevel;
enum class LevelEnvironment;

struct LevelDataImportValue {
    std::string Environment, IngotsReward, HordesAmount;
    std::vector<std::string> Hordes;

    /// Returns the first horde for an index that the row doesn't have.
    const std::string& GetHorde(int index) const;
};

class LevelsSheetImporter {
public:
    /// Throws with the line and what is wrong there.
    explicit LevelsSheetImporter(std::string_view sheet);
    ~LevelsSheetImporter();

    /// Replaces the road's levels by those of the sheet, for as long as this object exists.
    void PlayOnRoad() const;
    const std::vector<std::unique_ptr<LevelConfiguration>>& GetLevels() const { return levels; }

private:
    std::vector<std::unique_ptr<LevelConfiguration>> levels;
};

namespace LevelImporterHandler {
std::unique_ptr<LevelConfiguration> CreateLevel(const LevelDataImportValue&);
LevelEnvironment GetLevelEnvironment(std::string_view);
SlotLevel CreateSlot(std::string_view horde);
}  // namespace LevelImporterHandler

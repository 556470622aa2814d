// What a perk's next level costs, in cards and in materials. Levels beyond a table cost as much as its last one.
#pragma once
#include "engine/data/Filled.h"
#include "engine/object/ConfigAsset.h"

class PerkProgressionSO : public ConfigAsset {
public:
    Filled<int> duplicates;
    std::vector<double> materials;

    int GetAmountDuplicate(int level) const { return OfLevel(duplicates, level); }
    double GetAmountMaterial(int level) const { return OfLevel(materials, level); }

    static constexpr Limit limits[] = {{"duplicates", {0}}, {"materials", {0}}};
    FIELDS(PerkProgressionSO, ConfigAsset, duplicates, materials)
    void FindMistakes(Mistakes& mistakes) const {
        if (materials.size() < duplicates.size()) mistakes.Add("materials", "must be at least as long as \"duplicates\"");
    }

private:
    template <class T> static T OfLevel(const std::vector<T>& table, int level) {
        return table.empty() ? T() : table[std::clamp(level - 1, 0, int(table.size()) - 1)];
    }
};

#include "game/camp/model/ProductionBonus.h"
#include "engine/data/Registry.h"
#include "engine/text/NumberText.h"
#include <algorithm>

REGISTER(ProductionBonus);

float ProductionBonus::GetBonus(int level) const {
    return Bonus.empty() ? 0 : Bonus[std::clamp(level, 0, int(Bonus.size()) - 1)];
}

std::string ProductionBonus::GetBonusText(int level) const { return NumberText(GetBonus(level), "0.##") + "%"; }

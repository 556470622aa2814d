#include "game/hero/training/HeroTree.h"
#include "engine/data/Registry.h"

REGISTER(HeroTree);

float ActivePassiveSkill::AtLevel(const std::vector<float>& values) const {
    int trained = SkillTraining ? SkillTraining->TrainedAmount : 0;
    return trained <= 0 || values.empty() ? 0 : values[std::min(std::size_t(trained), values.size()) - 1];
}

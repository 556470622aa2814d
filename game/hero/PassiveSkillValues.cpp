#include "game/hero/PassiveSkillValues.h"
#include "engine/data/Registry.h"
#include "game/hero/training/HeroTree.h"

REGISTER(PassiveSkillValues);

void PassiveSkillValues::OnEnable() {
    parts.clear();
    onActive.Reset();
    x = y = 0;
    active = globalActive = false;
}

void PassiveSkillValues::UpdateValues(const ActivePassiveSkill& skill) {
    Set({skill.NodeID, skill.GetX(), skill.GetY(), skill.Skill.IsGlobal});
}

void PassiveSkillValues::Disable() {
    std::erase_if(parts, [](const Part& part) { return !part.isGlobal; });
    Sum();
}

void PassiveSkillValues::Set(Part part) {
    auto known = std::ranges::find(parts, part.node, &Part::node);
    if (known == parts.end()) parts.push_back(std::move(part));
    else *known = std::move(part);
    Sum();
}

void PassiveSkillValues::Sum() {
    x = y = 0;
    float global = 0;
    for (const Part& part : parts) {
        x += part.x, y += part.y;
        if (part.isGlobal) global += part.x;
    }
    globalActive = global > 0;
    if (std::exchange(active, x > 0) != active) onActive.Raise(active);
}

bool PassiveSkillValues::IsDue(int& counter) const {
    if (!active || ++counter < int(x)) return false;
    counter = 0;
    return true;
}

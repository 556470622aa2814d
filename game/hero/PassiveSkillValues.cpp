#include "game/hero/PassiveSkillValues.h"
#include "engine/data/Registry.h"
#include "game/hero/training/HeroTree.h"

REGISTER(PassiveSkillValues);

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
    const bool wasActive = Active();
    x = y = 0;
    float global = 0;
    for (const Part& part : parts) {
        x += part.x;
        y += part.y;
        if (part.isGlobal) global += part.x;
    }
    globalActive = global > 0;
    if (Active() != wasActive) onActive.Raise(Active());
}

SkillNumbers PassiveSkillValues::For(const HeroTreeData* tree) const {
    float ofX = 0, ofY = 0;
    for (const Part& part : parts)
        if (part.isGlobal) {
            ofX += part.x;
            ofY += part.y;
        }
    if (!tree) return SkillNumbers(ofX, ofY);
    for (auto& node : tree->ActiveSkills)
        if (!node.Skill.IsGlobal && EnumName(node.Skill.Type) == name) {
            ofX += node.GetX();
            ofY += node.GetY();
        }
    return SkillNumbers(ofX, ofY);
}

bool PassiveSkillValues::IsDue(int& counter) const {
    if (!Active() || ++counter < int(x)) return false;
    counter = 0;
    return true;
}

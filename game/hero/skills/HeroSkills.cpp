#include "game/hero/skills/HeroSkills.h"
#include "game/allies/roster/RecruitManager.h"
#include "game/economy/stats/UpgradeManager.h"
#include "game/hero/skills/SkillHeals.h"
#include "game/hero/skills/SkillHits.h"
#include "game/hero/skills/SkillMoney.h"

REGISTER(HeroSkills);

/// Y percent for every X levels of the income upgrade.
static float GetFactorByIncome(const PassiveSkillValues& skill) {
    if (!skill.Active()) return 1;
    int steps = int(float(UpgradeManager::GetLevel(UpgradeType::Income)) / skill.X());
    return 1 + std::max(0.f, float(steps) * skill.GetPercentY());
}

LargeValue HeroSkills::CalcTotalHealth(const LargeValue& base) const {
    return base * (PS_HLT_IMP->GetMultiplierPercentX() + PS_HLT_OBT_PER_ALL->GetPercentForEach(RecruitManager::AmountAlliesObtained())) * GetFactorByIncome(*PS_HLT_INR_PER_INC_UPG);
}

LargeValue HeroSkills::CalcTotalDamage(const LargeValue& base) const {
    return base * PS_ATK_IMP->GetMultiplierPercentX() * GetFactorByIncome(*PS_ATK_INR_PER_INC_UPG);
}

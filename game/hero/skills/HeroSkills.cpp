#include "game/hero/skills/HeroSkills.h"
#include "game/allies/AlliesBoard.h"
#include "game/economy/stats/UpgradeManager.h"
#include "game/hero/HeroData.h"
#include "game/hero/skills/SkillHeals.h"
#include "game/hero/skills/SkillHits.h"
#include "game/hero/training/HeroTree.h"
#include "game/hero/weapons/WeaponData.h"
#include "game/level/earnings/SkillMoney.h"

REGISTER(HeroSkills);

static SkillNumbers NumbersOf(const PassiveSkillValues& skill, const HeroData* with) {
    if (!with) return skill;
    return skill.For(with->TrainingTree ? with->TrainingTree->Data.get() : nullptr);
}

/// Y percent for every X levels of the income upgrade.
static float GetFactorByIncome(const SkillNumbers& skill) {
    if (!skill.Active()) return 1;
    int steps = int(float(UpgradeManager::GetLevel(UpgradeType::Income)) / skill.X());
    return 1 + std::max(0.f, float(steps) * skill.GetPercentY());
}

LargeValue HeroSkills::CalcTotalHealth(const LargeValue& base, const HeroData* with) const {
    float byAllies = NumbersOf(*PS_HLT_OBT_PER_ALL, with).GetPercentForEach(TheAllies().amountAlliesObtained->GetValue());
    return base * (NumbersOf(*PS_HLT_IMP, with).GetMultiplierPercentX() + byAllies) * GetFactorByIncome(NumbersOf(*PS_HLT_INR_PER_INC_UPG, with));
}

LargeValue HeroSkills::CalcTotalDamage(const LargeValue& base, const HeroData* with) const {
    return base * NumbersOf(*PS_ATK_IMP, with).GetMultiplierPercentX() * GetFactorByIncome(NumbersOf(*PS_ATK_INR_PER_INC_UPG, with));
}

float HeroSkills::GetDamageFactor(WeaponType weapon) const { return weapon == WeaponType::Melee ? PS_WEA_MEL_ATK_IMP->GetMultiplierPercentX() : 1; }

std::array<float, 2> HeroSkills::GetHaste(WeaponType weapon) const {
    return {PS_ATS_IMP->GetPercentX(), weapon == WeaponType::Melee ? 0 : PS_WEA_RAN_ATS_IMP->GetPercentX()};
}

float HeroSkills::GetSight(const WeaponData& weapon) const {
    return weapon.AttackConfiguration.Range * (weapon.Type == WeaponType::Melee ? 1 : PS_WEA_RAN_RGD_IMP->GetMultiplierPercentX());
}

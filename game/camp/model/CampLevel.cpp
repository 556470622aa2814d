/*
 * Derives the camp's level from the experience in the camp's save, and hands out the rewards of
 * the levels gained. Every gain goes through SetExp, which settles the buildings under the old
 * level, saves the new experience and only then raises the events. Rewards wait until
 * CollectAllRewards is called; the saved LastRewardCollected marks how far that has come.
 */
#include "game/camp/model/CampLevel.h"
#include "engine/text/NumberText.h"
#include "game/camp/CampBoard.h"
#include "game/camp/model/CampSectionManager.h"
#include "game/facade/GameBoxHelper.h"
#include "game/save/KV_SaveGroup.h"

REGISTER(CampLevel);

static constexpr const char *expKey = "Exp", *collectedKey = "LastRewardCollected";

void CampLevel::OnEnable() {
    OnLevelUp.Reset();
    onLevelUp.Reset();
}

float CampLevel::EXP() const { return TheCamp().campSave->Get(expKey, 0.f); }

// The level rises as long as the experience reaches the current one's end: with ends at 100 and
// 250, 249 is level 2 and 250 already level 3.
int CampLevel::GetLevelAt(float exp) const {
    int level = 1;
    while (level < MaxLevel && exp >= ExpRequired->GetValue(level)) ++level;
    return level;
}

double CampLevel::GetBegin(int level) const { return level > 1 ? ExpRequired->GetValue(level - 1) : 0; }

float CampLevel::GetProgress() const {
    // At MaxLevel, GetLevelAt no longer looks at the level's end, so progress simply counts as
    // full.
    if (IsMaxed()) return 1;
    double begin = GetBegin(GetLevel());
    return float(std::clamp((EXP() - begin) / (ExpRequired->GetValue(GetLevel()) - begin), 0., 1.));
}

std::string CampLevel::GetProductionBonusText(int level, float morePercent) const {
    // A bonus of 1.05 with 2.5 more percent gives "7.5%".
    return NumberText((GetProductionBonus(level) - 1) * 100 + morePercent, "0.##") + "%";
}

/// Levels that were reached before this value was first saved count as collected.
int CampLevel::LastRewardCollected() {
    auto& save = *TheCamp().campSave;
    if (!save.HasKey(collectedKey)) save.Set(collectedKey, GetLevel());
    return save.Get(collectedKey, 1);
}

void CampLevel::EarnXP(float value) { SetExp(EXP() + value); }

/// Sets the experience to exactly where the next level begins: adding the difference might just miss it.
void CampLevel::ForceLevelUpgrade() {
    if (int level = GetLevel(); level < MaxLevel) SetExp(float(ExpRequired->GetValue(level)));
}

void CampLevel::SetExp(float exp) {
    // Fixes the collected level before the experience changes. On a save without that value, a
    // level gained here would otherwise count as collected, and its reward would be lost.
    LastRewardCollected();
    int before = GetLevel();
    if (GetLevelAt(exp) > before) CampSectionManager::SettleAll();  // what was produced so far keeps the old level's bonus
    TheCamp().campSave->Set(expKey, exp);
    int after = GetLevel();
    onEarnExp.Raise();
    // Listeners already find the new experience saved: going from level 3 to 5 raises 4 and then
    // 5, while GetLevel says 5 both times.
    for (int level = before + 1; level <= after; ++level) OnLevelUp.Raise(level);
    if (after > before) onLevelUp.Raise();
}

const Reward& CampLevel::GetRewardLevel(int level) const {
    static const Reward none{.RewardType = RewardType::None};
    return level >= 1 && level <= int(Rewards.size()) ? Rewards[level - 1] : none;
}

std::vector<Reward> CampLevel::RewardsToCollect() {
    std::vector<Reward> rewards;
    for (int level = GetLevel(), last = LastRewardCollected(); level > last; --level) rewards.push_back(GetRewardLevel(level));
    return rewards;
}

/// Saves the rewards as collected before it gives them: whatever a reward sets off, none comes twice.
void CampLevel::CollectAllRewards(int amountDrop, Vector3 position) {
    // Both are read before the save changes, or the loop would find nothing left to give.
    int last = LastRewardCollected(), level = GetLevel();
    TheCamp().campSave->Set(collectedKey, level);
    for (; level > last; --level) {
        const Reward& reward = GetRewardLevel(level);
        reward.CollectReward(amountDrop, position);
        GameBoxHelper::SendInfoEarn(reward, "camp_reward", fmt::format("camp_level_{}", level), "reward");
    }
}

double CampLevel::GetMultiplierExpedition(Currency currency) const {
    auto at = [this](const Ref<AwardCustomFormula>& formula) { return formula->GetValue(GetLevel()); };
    switch (currency) {
        case Currency::Money: return at(MoneyMultiplier);
        case Currency::Ingot: return at(IngotsMultiplier);
        case Currency::Food: return at(FoodMultiplier);
        case Currency::Material: return at(MaterialsMultiplier);
        default: return 1;
    }
}

void CampLevel::FindMistakes(Mistakes& mistakes) const {
    // Two equal ends would make GetLevelAt jump over a level.
    for (int level = 1; ExpRequired && level < MaxLevel; ++level)
        if (ExpRequired->GetValue(level + 1) <= ExpRequired->GetValue(level))
            return mistakes.Add("ExpRequired", fmt::format("level {} must end later than level {}", level + 1, level));
    if (int(Rewards.size()) < MaxLevel) mistakes.Add("Rewards", fmt::format("{} levels need as many rewards, but there are {}", MaxLevel, Rewards.size()));
}

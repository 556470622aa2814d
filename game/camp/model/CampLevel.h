// The camp's experience, the level that follows from it, and what each level brings: a reward, and more of everything that
// buildings and expeditions yield. The level is never stored.
#pragma once
#include "engine/object/Math.h"
#include "game/core/events/KV_ObserverEvent.h"
#include "game/economy/Reward.h"
#include "game/economy/rewards/AwardCustomFormula.h"

class CampLevel : public ConfigAsset {
public:
    Usual<AwardCustomFormula> ExpRequired{"CampExperience"};  // total experience at which a level ends; must rise with the level
    int MaxLevel = 100;
    Usual<AwardCustomFormula> ProductionBonus{"CampProduction"};  // 1.05: 5 % more
    std::vector<Reward> Rewards;                 // for reaching level 1, 2, 3...
    Needed<AwardCustomFormula> ExpeditionExperienceMultiplier, MoneyMultiplier, MaterialsMultiplier, FoodMultiplier, IngotsMultiplier;

    Event<> onEarnExp;               // raised before the events below
    KV_ObserverEvent<int> OnLevelUp;  // once for each new level
    Event<> onLevelUp;               // once, however many levels were gained

    float EXP() const;
    int GetLevel() const { return GetLevelAt(EXP()); }
    bool IsMaxed() const { return GetLevel() >= MaxLevel; }  // experience still counts, but nothing comes of it
    float GetProgress() const;  // within the level, 0 to 1
    int LastRewardCollected();
    void EarnXP(float value);
    void ForceLevelUpgrade();  // by exactly one level

    const Reward& GetRewardLevel(int level) const;
    std::vector<Reward> RewardsToCollect();  // the highest level's first
    void CollectAllRewards(int amountDrop, Vector3 position);

    float GetProductionBonus() const { return GetProductionBonus(GetLevel()); }
    float GetProductionBonus(int level) const { return ProductionBonus->GetValue(level); }
    std::string GetProductionBonusText(int level, float morePercent = 0) const;  // "7.5%"
    double GetMultiplierExpedition(Currency) const;
    float GetMultiplierExpeditionExperience() const { return ExpeditionExperienceMultiplier->GetValue(GetLevel()); }

    FIELDS(CampLevel, ConfigAsset, ExpRequired, MaxLevel, ProductionBonus, Rewards, ExpeditionExperienceMultiplier, MoneyMultiplier,
           MaterialsMultiplier, FoodMultiplier, IngotsMultiplier)
    OPERATIONS(CampLevel, EarnXP, ForceLevelUpgrade)
    void FindMistakes(Mistakes&) const;

protected:
    void OnEnable() override;

private:
    int GetLevelAt(float exp) const;
    double GetBegin(int level) const;
    void SetExp(float);  // and raises the events
};

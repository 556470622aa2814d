// A perk: an ability that the player collects as cards, raises with cards and materials, puts into a slot and fires in battle.
// This class knows its value, level and costs, and whether it is ready, active or cooling down. What it does in battle is up to its
// PerkBehaviourSO, what is shown of it to game/perks/screens.
#pragma once
#include "engine/shared/Event.h"
#include "engine/text/Texts.h"
#include "engine/time/Routine.h"
#include "game/economy/types.h"
#include "game/perks/types.h"

class BoostSO;
class LoadAssetTemplate;
class PerkProgressionSO;
class PerkValuesHelperSO;
class Sprite;

class PerkSO : public ConfigAsset {
public:
    enum class PerkUpgradeStatus { NotEnoughDuplicates, NotEnoughMaterials, NotEnoughDuplicatesNorMaterials, CanUpgrade, MaxLevelReached };

    std::string Id;  // its key in saved data; by default the asset's name
    LocalizedString perkName;
    TextWith<1> perkDescription;  // {0} is the value, or the damage
    Ref<Sprite> icon;
    ::Rarity rarity = ::Rarity::Common;
    int maxLevel = 100;
    Needed<PerkProgressionSO> progression;
    Usual<BoostSO> perksBoost;       // shortens the cooldown
    Usual<PerkValuesHelperSO> perkValues;
    std::vector<Ref<LoadAssetTemplate>> assets;   // templates that its effects need, loaded before it fires
    std::vector<float> xValues;                   // one for each level; fewer are evenly spread points of a curve over all levels
    PerkValueUnit unit = PerkValueUnit::Percent;  // of xValues
    ::PerkDurationType perkDurationType = ::PerkDurationType::Instant;
    float duration = 0, castingTime = 0, cooldown = 0;  // seconds of battle time
    bool hasTriggerDistance = false;              // it fires by itself only if an enemy is within triggerDistance
    float triggerDistance = 0;
    float triggerHealth = 1;                      // ... and only while the hero has at most this share of his health
    bool hasRange = false;                        // whether it can be thrown only as far as range
    float range = 0;
    PerkColliderShape colliderShape = PerkColliderShape::NoAoE;
    float colliderSize = 0;
    PerkOtherValueType otherValueTypeA{}, otherValueTypeB{}, otherValueTypeC{}, otherValueTypeD{};
    float otherValueA = 0, otherValueB = 0, otherValueC = 0, otherValueD = 0;  // their meaning is up to the perk's effects
    bool playerAttackingCondition = false;        // it can be fired only while the hero attacks

    Event<> OnInitialize, OnEndCooldown, OnUnlock;
    Event<Ref<PerkSO>> OnActive, OnEndPerk, OnInterruptPerk, OnAddCards, OnLevelUpgrade;
    Event<Ref<PerkSO>, int> OnLevelUpgradeWithInfo;  // the perk, and the cards that the level cost

    // ---- in battle
    void Active();                     // fires it if it is ready, once its assets are loaded
    void PerkUpdate(float battleSeconds);  // call it each frame
    void ChangeState(PerkState);
    void Interrupt();                  // ends it; the cooldown begins
    void EndEarly() { if (state == PerkState::Active) Interrupt(); }  // effects call it when they are over, and only an active perk heeds it
    void ResetCooldown() { if (state == PerkState::Cooldown) ChangeState(PerkState::Ready); }
    PerkState State() const { return state; }
    float Cooldown() const;            // in seconds, shortened by perksBoost
    float ActiveTime() const { return perkDurationType == ::PerkDurationType::Instant ? duration + castingTime : duration; }
    float Progress() const;            // of the current state, 0 to 1
    Task<bool> LoadAllStreamedAssetsAsync() const;
    bool AllStreamedAssetsIsLoaded() const;

    // ---- the player's copy of it
    void Initialize(std::shared_ptr<PerkSave>);
    bool Initialized() const { return initialized; }
    int Level() const { return std::min(save->Level, maxLevel); }  // a saved level above maxLevel counts again if maxLevel grows
    int AmountCards() const { return save->AmountCard; }
    bool Equipped() const { return save->Equipped; }
    bool Unlocked() const { return AmountCards() > 0 || Level() > 1; }
    float Value() const { return ValueAt(Level()); }
    bool Maxed() const { return Level() >= maxLevel; }
    float GetNextValue() const { return ValueAt(std::min(Level() + 1, maxLevel)); }
    std::string PerkDescription() const;
    std::string GetValueText(float value) const;  // "30%", "3 s" or "1.2K"
    std::string GetCardsText() const;             // "2/5"
    void SetEquipped(bool);
    void AddCards(int amount);

    int AmountToUpgrade() const;
    double MaterialsToUpgrade() const;
    bool CanUpgradeByCards() const { return !Maxed() && AmountCards() >= AmountToUpgrade(); }
    PerkUpgradeStatus GetUpgradeStatus() const;
    bool CanUpgradeWithMaterials() const { return GetUpgradeStatus() == PerkUpgradeStatus::CanUpgrade; }
    void Upgrade();  // if the player can pay

    static constexpr Limit limits[] = {{"cooldown", {0.1, 3600}}, {"maxLevel", {1, 1000000}}};
    FIELDS(PerkSO, ConfigAsset, Id, perkName, perkDescription, icon, rarity, maxLevel, progression, perksBoost, perkValues, assets, xValues, unit,
           perkDurationType, duration, castingTime, cooldown, hasTriggerDistance, triggerDistance, triggerHealth, hasRange, range, colliderShape, colliderSize,
           otherValueTypeA, otherValueA, otherValueTypeB, otherValueB, otherValueTypeC, otherValueC, otherValueTypeD, otherValueD, playerAttackingCondition)
    void FindMistakes(Mistakes&) const;
    OPERATIONS(PerkSO, Active, Upgrade)

protected:
    void OnEnable() override;

private:
    float ValueAt(int level) const;
    std::string GetDamageText(float value) const;  // empty if its unit isn't damage
    float AsRead(float value) const;  // the value as players read it: of a Rush, its seconds at full pace
    bool CanActivate() const;
    Task<> LoadAndActivate();

    std::shared_ptr<PerkSave> save = std::make_shared<PerkSave>();
    bool initialized = false, isLoadingStreamedAssets = false;
    PerkState state = PerkState::Ready;
    float countHelper = 0;  // seconds of battle time in this state
};
NAMES(PerkSO::PerkUpgradeStatus, NotEnoughDuplicates, NotEnoughMaterials, NotEnoughDuplicatesNorMaterials, CanUpgrade, MaxLevelReached)

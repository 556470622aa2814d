// A perk: an ability that the player collects as cards, raises with cards and materials, puts into a slot and fires in battle.
// It knows what it is worth and whether it is ready, active or cooling; what it does in battle is up to its PerkBehaviourSO.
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

    std::string Id;  // saves know it by this; its name, if nobody says
    LocalizedString perkName;
    TextWith<1> perkDescription;  // {0} is the value, or the damage
    Ref<Sprite> icon;
    ::Rarity rarity = ::Rarity::Common;
    int maxLevel = 100;
    Needed<PerkProgressionSO> progression;
    Usual<BoostSO> perksBoost;       // shortens the cooldown
    Usual<PerkValuesHelperSO> perkValues;
    std::vector<Ref<LoadAssetTemplate>> assets;   // what its effects put into the battle
    std::vector<float> xValues;                   // by level; fewer of them are corners of a curve over all levels
    PerkValueUnit unit = PerkValueUnit::Percent;  // of these
    ::PerkDurationType perkDurationType = ::PerkDurationType::Instant;
    float duration = 0, castingTime = 0, cooldown = 0;  // seconds of battle time
    bool hasTriggerDistance = false;              // by itself it fires only when somebody is as near as that
    float triggerDistance = 0;
    float triggerHealth = 1;                      // nor before the hero has no more than this share of his health
    bool hasRange = false;                        // it can't be thrown farther than that
    float range = 0;
    PerkColliderShape colliderShape = PerkColliderShape::NoAoE;
    float colliderSize = 0;
    PerkOtherValueType otherValueTypeA{}, otherValueTypeB{}, otherValueTypeC{}, otherValueTypeD{};
    float otherValueA = 0, otherValueB = 0, otherValueC = 0, otherValueD = 0;  // each perk's effects know what they mean
    bool playerAttackingCondition = false;        // only while the hero attacks

    Event<> OnInitialize, OnEndCooldown, OnUnlock;
    Event<Ref<PerkSO>> OnActive, OnEndPerk, OnInterruptPerk, OnAddCards, OnLevelUpgrade;
    Event<Ref<PerkSO>, int> OnLevelUpgradeWithInfo;  // and the cards that it took

    // ---- in battle
    void Active();                     // if it is ready; what it needs is loaded first
    void PerkUpdate(float battleSeconds);  // of one frame
    void ChangeState(PerkState);
    void Interrupt();                  // it cools from now on
    void EndEarly() { if (state == PerkState::Active) Interrupt(); }  // for effects that are over: a perk that is ready again stays so
    void ResetCooldown() { if (state == PerkState::Cooldown) ChangeState(PerkState::Ready); }
    PerkState State() const { return state; }
    float Cooldown() const;            // with the boost
    float ActiveTime() const { return perkDurationType == ::PerkDurationType::Instant ? duration + castingTime : duration; }
    float Progress() const;            // of the state it is in, 0 to 1
    Task<bool> LoadAllStreamedAssetsAsync() const;
    bool AllStreamedAssetsIsLoaded() const;

    // ---- the player's copy of it
    void Initialize(std::shared_ptr<PerkSave>);
    bool Initialized() const { return initialized; }
    int Level() const { return std::min(save->Level, maxLevel); }  // one that was higher once counts again when it can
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
    void Upgrade();  // if it can be paid

    static constexpr Limit limits[] = {{"cooldown", {0.1, 3600}}};
    FIELDS(PerkSO, ConfigAsset, Id, perkName, perkDescription, icon, rarity, maxLevel, progression, perksBoost, perkValues, assets, xValues, unit,
           perkDurationType, duration, castingTime, cooldown, hasTriggerDistance, triggerDistance, triggerHealth, hasRange, range, colliderShape, colliderSize,
           otherValueTypeA, otherValueA, otherValueTypeB, otherValueB, otherValueTypeC, otherValueC, otherValueTypeD, otherValueD, playerAttackingCondition)
    void FindMistakes(Mistakes&) const;
    OPERATIONS(PerkSO, Active, Upgrade)

protected:
    void OnEnable() override;

private:
    float ValueAt(int level) const;
    std::string GetDamageText(float value) const;  // or none
    float AsRead(float value) const;
    bool CanActivate() const;
    Task<> LoadAndActivate();

    std::shared_ptr<PerkSave> save = std::make_shared<PerkSave>();
    bool initialized = false, isLoadingStreamedAssets = false;
    PerkState state = PerkState::Ready;
    float countHelper = 0;  // seconds of battle time in this state
};
NAMES(PerkSO::PerkUpgradeStatus, NotEnoughDuplicates, NotEnoughMaterials, NotEnoughDuplicatesNorMaterials, CanUpgrade, MaxLevelReached)

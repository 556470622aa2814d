// The assets that many subsystems need, reached from anywhere: AssetsBox::i()->PlayerConfigs. Its template is in
// content/core/registry.json. GameBoxHelper answers the common questions.
#pragma once
#include "engine/object/Component.h"
#include "engine/shared/SharedEvent.h"
#include "engine/shared/SharedVariable.h"
#include "game/core/economy/KV_DropSpawnData.h"
#include "game/core/library/KV_Dictionary.h"

class BoostSO;
class EarnResourceInfoTrackSO;
class IAPResourceInfoTrackSO;
class KV_Currency;
class KV_SaveGroup;
class KV_SoundSet;
class SpendResourceInfoTrackSO;
class Sprite;
enum class ChallengeType;
enum class Currency;
enum class Rarity;

/// A picture for packs of at least that size. In a list the largest comes first.
struct SpriteByValue {
    int Value = 0;
    Ref<::Sprite> Sprite;
    FIELDS(SpriteByValue, NoBase, Value, Sprite)
};
using SpriteByValueArray = std::vector<SpriteByValue>;

class AssetsBox : public Component {
public:
    /// None once the game has ended.
    static Ref<AssetsBox> i();
    static int Level() { return LevelVariable()->GetValue(); }
    static Ref<SharedInt> LevelVariable() { return i()->CurrentLevel; }
    /// Takes the place of the one that was there, and outlives the scenes.
    void Initialize();

    Usual<SharedInt> CurrentLevel;
    Usual<KV_SaveGroup> PlayerConfigs;

    Usual<SpendResourceInfoTrackSO> spendTracker;
    Usual<EarnResourceInfoTrackSO> earnTracker;
    Usual<IAPResourceInfoTrackSO> offerTracker;

    Usual<KV_SoundSet> NoEnoughMoney{"SFX_NoEnoughMoney"};
    Usual<KV_DropSpawnDataEvent> SupplyDrop;
    Usual<KV_PoolObject> PoolSupplyDrop{"SupplyDrops"};
    KV_Dictionary<Currency, Ref<KV_Currency>> Currencies;  // all that there are
    Usual<BoostSO> AutoclickBoost, DamageBoost, IncomeBoost, AlliesDamageBoost, DamageReductionBoost, PerksBoost;

    // What the store shows for the things that it sells: of a currency without a picture of its own the wallet's.
    KV_Dictionary<Currency, Ref<Sprite>> StoreCurrencySprite, StoreBigButtonCurrencySprites;
    KV_Dictionary<Currency, SpriteByValueArray> StoreButtonCurrencySprites;  // by the size of the pack
    KV_Dictionary<Rarity, Ref<Sprite>> StoreRaritySprite, StoreRarityPerksSprite;  // of weapon cards and perk cards
    KV_Dictionary<ChallengeType, Ref<Sprite>> StoreChallengeSprites;
    Ref<Sprite> StoreRandomBoostSprite, StoreNoADSSprite, CampIcon, AllChallengesStoreSprite, MoneyAmountKillStoreSprite,
        SuppliesStoreSprite, CrateStoreSprite;

    FIELDS(AssetsBox, Component, CurrentLevel, PlayerConfigs, spendTracker,
           earnTracker, offerTracker, NoEnoughMoney, SupplyDrop, PoolSupplyDrop, AutoclickBoost, DamageBoost,
           IncomeBoost, AlliesDamageBoost, DamageReductionBoost, PerksBoost, StoreCurrencySprite, StoreBigButtonCurrencySprites,
           StoreButtonCurrencySprites, StoreRaritySprite, StoreRarityPerksSprite, StoreChallengeSprites, StoreRandomBoostSprite,
           StoreNoADSSprite, CampIcon, AllChallengesStoreSprite, MoneyAmountKillStoreSprite, SuppliesStoreSprite, CrateStoreSprite)
    OPERATIONS(AssetsBox, Initialize)
};

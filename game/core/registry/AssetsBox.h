// The assets that many subsystems need, reached from anywhere by AssetsBox::i()->PlayerConfigs. Its template is in
// content/core/registry.json. For common questions, GameBoxHelper is shorter.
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

/// The picture for packs of at least that size. A list of these has the largest first.
struct SpriteByValue {
    int Value = 0;
    Ref<::Sprite> Sprite;
    FIELDS(SpriteByValue, NoBase, Value, Sprite)
};
using SpriteByValueArray = std::vector<SpriteByValue>;

class AssetsBox : public Component {
public:
    /// Null once the game has ended.
    static Ref<AssetsBox> i();
    static int Level() { return LevelVariable()->GetValue(); }
    static Ref<SharedInt> LevelVariable() { return i()->CurrentLevel; }
    /// Makes this the instance that i() returns, and keeps it when scenes end.
    void Initialize();

    Usual<SharedInt> CurrentLevel;
    Usual<KV_SaveGroup> PlayerConfigs;

    Usual<SpendResourceInfoTrackSO> spendTracker;
    Usual<EarnResourceInfoTrackSO> earnTracker;
    Usual<IAPResourceInfoTrackSO> offerTracker;

    Usual<KV_SoundSet> NoEnoughMoney{"SFX_NoEnoughMoney"};
    Usual<KV_DropSpawnDataEvent> SupplyDrop;
    Usual<KV_PoolObject> PoolSupplyDrop{"SupplyDrops"};
    KV_Dictionary<Currency, Ref<KV_Currency>> Currencies;  // one for each currency
    Usual<BoostSO> AutoclickBoost, DamageBoost, IncomeBoost, AlliesDamageBoost, DamageReductionBoost, PerksBoost;

    // Pictures of the items in the store. A currency that has none here is shown with its wallet's icon.
    KV_Dictionary<Currency, Ref<Sprite>> StoreCurrencySprite, StoreBigButtonCurrencySprites;
    KV_Dictionary<Currency, SpriteByValueArray> StoreButtonCurrencySprites;  // several for each currency, by the size of the pack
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

// A currency, and how much of it the player has: his wallet. It is an asset, found by GameBoxHelper::GetCurrency or as "@Money".
// Each change is stored before its events are raised.
#pragma once
#include "engine/shared/SharedVariable.h"
#include "engine/text/Texts.h"
#include "game/core/economy/KV_CurrencyTransactionEvent.h"
#include "game/core/economy/KV_DropSpawnData.h"

class Sprite;
enum class Currency;

class KV_Currency : public ConfigAsset, public SharedValue<float> {
public:
    static std::vector<KV_Currency*> All();  // Money first

    ::Currency Kind{};             // its value in prices and rewards, named like the asset
    std::string key = "KV_currency_", versionKey = "KV_currency_version_";  // of the saved amount, before the asset's name
    bool showLogs = false;
    float startAmount = 0;
    bool integerValues = false;  // rounds the amount; a half goes to the even neighbour
    Ref<Sprite> icon;
    LocalizedString about;        // a sentence that says what the currency is for
    bool isSelfEvident = false;   // the player needn't be told that when he gets the first of it
    Ref<KV_DropSpawnDataEvent> dropSpawnEvent;
    Ref<KV_PoolObject> dropPool;

    // For code. Handlers may take a double or a float.
    Event<double> AmountChangedEvent;       // the new amount
    Event<double> EarnedEvent, SpentEvent;  // the amount earned or spent
    Event<double> InsufficientAmountEvent;  // the cost that was refused
    // The same events as assets, for designers to wire.
    Ref<KV_CurrencyTransactionEvent> onAmountChangedEvent, onEarnedEvent, onSpentEvent, onInsufficientAmountEvent;

    double Value() const { return value; }
    float FloatValue() const { return float(value); }
    float GetValue() const override { return FloatValue(); }  // lets data name a currency wherever it takes a number
    int IntValue() const { return Saturate<int>(value); }
    const Ref<Sprite>& Icon() const { return icon; }

    void Earn(double amount, bool fireUpdateEvent = true);
    /// Returns false and changes nothing if the wallet holds less than the cost.
    bool Pay(double cost, bool fireUpdateEvent = true, bool fireInsufficientEvent = true);
    void SetValue(double to, bool fireUpdateEvent = true);
    void SpawnDrop(float amount, Vector3 position);  // worth the amount, if the scene has a KV_DropCollector for it
    void EarnInDrops(double amount, int count, Vector3 position);  // earns the exact amount at once; the drops are only for show
    void Refresh();                                  // raises AmountChangedEvent again

    FIELDS(KV_Currency, ConfigAsset, Kind, key, versionKey, showLogs, startAmount, integerValues, icon, about, isSelfEvident, dropSpawnEvent, dropPool,
           onAmountChangedEvent, onEarnedEvent, onSpentEvent, onInsufficientAmountEvent)
    IDENTITY(Kind)
    OPERATIONS(KV_Currency, Earn, Pay, SetValue, SpawnDrop, Refresh)

protected:
    void OnEnable() override;

private:
    double Load() const;
    void Keep(double amount);

    double value = 0;
    std::string storedKey;
};

// The player's wallet of one currency: an asset, found through the registry or as "@Money". It stores itself at every
// change, before anybody hears of it.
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

    ::Currency Kind{};             // what prices and rewards call it: the asset's name
    std::string key = "KV_currency_", versionKey = "KV_currency_version_";  // of the stored amount, before the asset's name
    bool showLogs = false;
    float startAmount = 0;
    bool integerValues = false;  // keeps the amount whole; a half goes to the even neighbour
    Ref<Sprite> icon;
    LocalizedString about;        // what it is for, in a sentence
    bool isSelfEvident = false;   // nobody has to hear that with the first of it
    Ref<KV_DropSpawnDataEvent> dropSpawnEvent;
    Ref<KV_PoolObject> dropPool;

    // For code. A handler may take a float just as well.
    Event<double> AmountChangedEvent;       // the new amount
    Event<double> EarnedEvent, SpentEvent;  // by so much
    Event<double> InsufficientAmountEvent;  // the cost that was refused
    // The same for those that designers wire.
    Ref<KV_CurrencyTransactionEvent> onAmountChangedEvent, onEarnedEvent, onSpentEvent, onInsufficientAmountEvent;

    double Value() const { return value; }
    float FloatValue() const { return float(value); }
    float GetValue() const override { return FloatValue(); }  // so that it can stand wherever data takes a number
    int IntValue() const { return Saturate<int>(value); }
    const Ref<Sprite>& Icon() const { return icon; }

    void Earn(double amount, bool fireUpdateEvent = true);
    /// False, and nothing changes, when there is less than that.
    bool Pay(double cost, bool fireUpdateEvent = true, bool fireInsufficientEvent = true);
    void SetValue(double to, bool fireUpdateEvent = true);
    void SpawnDrop(float amount, Vector3 position);  // in a scene whose drops are wired; whoever collects it earns it
    void EarnInDrops(double amount, int count, Vector3 position);  // counts at once and to the last bit; the drops only show it
    void Refresh();                                  // tells the amount once more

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

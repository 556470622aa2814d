// A drop: a small object that is worth an amount, such as a coin that jumps out and flies to its wallet. A KV_DropCollector makes
// it, and decides when it is collected.
#pragma once
#include "engine/shared/CallList.h"
#include "game/core/animations/KV_RoutineObject.h"

class KV_Currency;
class KV_Drop;
class KV_DropCollector;
class KV_SoundSet;

/// How a drop appears, is collected or vanishes.
class KV_DropAnimation : public KV_RoutineObject<Ref<KV_Drop>> {
public:
    FIELDS(KV_DropAnimation, KV_RoutineObject<Ref<KV_Drop>>)
};

class KV_Drop : public Component {
public:
    /// The object that is shown from some amount on. The list has the lowest amount first.
    struct AmountBasedStates {
        float fromValue = 0;
        Ref<SceneObject> obj;
        FIELDS(AmountBasedStates, NoBase, fromValue, obj)
    };
    std::vector<AmountBasedStates> states;
    Ref<KV_DropAnimation> spawnAnimation, collectAnimation, despawnAnimation;
    CallList<float> onSetValue;

    void SetValue(double to);
    double Value() const { return value; }

    virtual void OnCollect() {}   // called when the amount is collected
    virtual void OnComplete() {}  // called when the drop has arrived

    // kept by the collector
    bool Pickable = false, Collected = false;
    bool screenObject = false;
    double timeRec = 0;  // time at which its present phase began
    Ref<KV_DropCollector> collector;

    FIELDS(KV_Drop, Component, states, spawnAnimation, collectAnimation, despawnAnimation, onSetValue)
    OPERATIONS(KV_Drop, SetValue)

private:
    double value = 0;
};

/// A drop of a currency. The player earns the amount when it is collected; the wallet panel shows it when the drop arrives.
class KV_CurrencyDrop : public KV_Drop {
public:
    Ref<KV_Currency> currency;
    Ref<KV_SoundSet> arrival;
    void OnCollect() override;
    void OnComplete() override;
    FIELDS(KV_CurrencyDrop, KV_Drop, currency, arrival)
};

// Something small that is worth an amount: a coin that jumps out and flies to its wallet. A KV_DropCollector makes it, and
// decides when it is collected.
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
    /// How it looks from some amount on. They go up.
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

    virtual void OnCollect() {}   // the amount is collected
    virtual void OnComplete() {}  // it has arrived

    // the collector's
    bool Pickable = false, Collected = false;
    bool screenObject = false;
    double timeRec = 0;  // when its present phase began
    Ref<KV_DropCollector> collector;

    FIELDS(KV_Drop, Component, states, spawnAnimation, collectAnimation, despawnAnimation, onSetValue)
    OPERATIONS(KV_Drop, SetValue)

private:
    double value = 0;
};

/// Earns its amount when it is collected; the wallet shows it when it arrives.
class KV_CurrencyDrop : public KV_Drop {
public:
    Ref<KV_Currency> currency;
    Ref<KV_SoundSet> arrival;
    void OnCollect() override;
    void OnComplete() override;
    FIELDS(KV_CurrencyDrop, KV_Drop, currency, arrival)
};

// One blow after the other: it is wound up, hits, and is rested from. What slows an enemy down slows its blows, too.
#pragma once
#include "game/core/numbers/LargeValue.h"
#include <optional>

class EnemyController;

class EnemyBlow {
public:
    float bonus = 0;  // 0.5: half as much again, from those who wait behind

    void Begin() {
        isUnderWay = false;
        rested = 999;
        bonus = 0;
    }  // a new life, ready to strike
    bool IsUnderWay() const { return isUnderWay; }
    void Cancel() { isUnderWay = false; }
    void Rest() { rested = 0; }
    LargeValue Damage(const LargeValue& ownDamage) const;
    /// What it hits with in this moment. The damage is that of its beginning.
    std::optional<LargeValue> Advance(EnemyController&, const LargeValue& ownDamage, float battleSeconds);

private:
    void Start(EnemyController&);

    bool isUnderWay = false;
    float rested = 999, sinceStart = 0, delay = 0;  // battle seconds
    int number = 0;                                 // of its several attacks
    LargeValue damage;
};

// Times an enemy's blows: a blow begins, hits after a delay, and the next one waits for the cooldown. Whatever slows the enemy down slows
// its blows, too.
#pragma once
#include "game/core/numbers/LargeValue.h"
#include <optional>

class EnemyController;

class EnemyBlow {
public:
    float bonus = 0;  // 0.5: half as much damage again, because enemies behind it cheer

    void Begin() {
        isUnderWay = false;
        rested = 999;
        bonus = 0;
    }  // a new life, ready to strike
    bool IsUnderWay() const { return isUnderWay; }
    void Cancel() { isUnderWay = false; }
    void Rest() { rested = 0; }
    LargeValue Damage(const LargeValue& ownDamage) const;
    /// The damage of a blow that hits in this frame, else nothing. It was worked out when the blow began.
    std::optional<LargeValue> Advance(EnemyController&, const LargeValue& ownDamage, float battleSeconds);

private:
    void Start(EnemyController&);

    bool isUnderWay = false;
    float rested = 999, sinceStart = 0, delay = 0;  // battle seconds
    int number = 0;                                 // which of its several attacks comes, for the animator
    LargeValue damage;
};

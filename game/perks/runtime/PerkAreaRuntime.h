// Hits all enemies in the perk's area: once when it strikes, again and again while it works, and once more when its time is up.
// Grenades, air strikes, gas clouds and fires all use this class, and differ in their data.
#pragma once
#include "game/core/numbers/LargeValue.h"
#include "game/perks/runtime/PerkHit.h"
#include "game/perks/runtime/PerkRuntime.h"

class PerkValuesHelperSO;

class PerkAreaRuntime : public PerkRuntime {
public:
    std::vector<PerkHit> strike, ticks, finish;
    float tickSeconds = 0.5f;
    CallList<> onFire;                     // once, when a burning enemy or another perk's fire comes into the area: so oil ignites
    Usual<PerkValuesHelperSO> perkValues;

    FIELDS(PerkAreaRuntime, PerkRuntime, strike, ticks, finish, tickSeconds, onFire, perkValues)
    void FindMistakes(Mistakes& mistakes) const { if (strike.empty() && ticks.empty() && finish.empty()) mistakes.Add("strike", "it hurts nobody"); }

protected:
    void OnStrike() override { Hit(strike); }
    void OnWork(float battleSeconds) override;
    void OnFinish() override { Hit(finish); }
    bool IsCleared(float battleSeconds) override;  // fades out the figures that it leaves on the road

private:
    struct Dose {
        LargeValue damage;
        float number = 0, seconds = 0, every = 1;
    };
    void Hit(const std::vector<PerkHit>&);
    Dose Measure(const PerkHit&);
    static void Give(EnemyTarget&, const PerkHit&, const Dose&);
    void CatchFireFrom(const PerkAreaQuery::Result&);
    void LightOthers();
    void CatchFire();
    bool IsLeftBehind() const;

    std::optional<LargeValue> burn;  // fixed at the first hit: each stronger burn would restart an enemy's burning before it hurts him
    float sinceTick = 0;
    bool hasCaughtFire = false;
};

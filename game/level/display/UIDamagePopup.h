// A number that pops out of a hit: it rises and grows, shrinks, and fades. The caller takes it from a pool and calls Setup(); the
// DamagePopupManager then moves it, and returns it to the pool.
#pragma once
#include "engine/object/Component.h"
#include "engine/shared/SharedVariable.h"
#include "game/core/numbers/LargeValue.h"
#include <algorithm>

class Sprite;
class WorldLabel;

class UIDamagePopup : public Component {
public:
    Usual<SharedColor> damageColor;
    Color criticalHitColor{1, 0.78f, 0.2f, 1};
    Ref<Sprite> criticalHitIcon;
    float fontSize = 0.42f, fontSizeCriticalHit = 0.49f;  // metres

    void Setup(const LargeValue& damage, bool isCritical);
    void Add(const LargeValue& damage, bool isCritical);  // adds another hit; a critical one gives the whole number that look
    /// Makes it the single number of a giant: it moves with the giant, counts up and grows as long as the giant is hit, and then bursts.
    void StayWith(SceneObject& whom, Vector3 beside);
    bool StaysWith(const SceneObject& whom) const { return TakesMore() && goesWith.Get() == &whom; }
    bool IsGiants() const { return goesWith.WasSet(); }   // whether it is the number of a giant
    bool TakesMore() const { return timer >= 0; }         // until it fades
    bool IsNew() const { return scale == 1; }             // nobody has seen it yet
    bool Tick(float seconds);                             // false when it is over

    static Vector3 GoalOf(const Vector3& hit, bool isCritical);  // where the number comes to rest
    const Vector3& GetGoal() const { return goal; }
    Vector2 GetSize() const;                              // metres, of its letters as they are now
    void Lift(float metres) { lift = std::max(0.f, lift + metres); }  // raises a giant's number over that of the giant beside him
    Vector2 GetRoom() const { return fontSizeCriticalHit * Vector2(8, 2.5f); }  // metres that it may need there

    int ActiveIndex = -1;  // in the manager's list

    FIELDS(UIDamagePopup, Component, damageColor, criticalHitColor, criticalHitIcon, fontSize, fontSizeCriticalHit)

protected:
    void OnDisable() override;

private:
    void ShowSum();

    Ref<WorldLabel> label;
    Ref<SceneObject> goesWith;
    Vector3 besideHim{0};
    LargeValue sum;
    bool isCritical = false;
    float timer = 0, scale = 1, lift = 0;
    Vector3 goal{0}, moveVector{0};
};

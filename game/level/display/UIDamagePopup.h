// A number that pops out of a hit: it rises and grows, shrinks, and fades. Whoever took it from a pool calls Setup; the
// DamagePopupManager does the rest.
#pragma once
#include "engine/object/Component.h"
#include "engine/shared/SharedVariable.h"
#include "game/core/numbers/LargeValue.h"

class Sprite;
class WorldLabel;

class UIDamagePopup : public Component {
public:
    Usual<SharedColor> textColor{"DamageColor"};
    Color criticalHitColor{1, 0.78f, 0.2f, 1};
    Ref<Sprite> criticalHitIcon;
    float fontSize = 0.42f, fontSizeCriticalHit = 0.49f;  // metres

    void Setup(const LargeValue& damage, bool isCritical, const Component* whose = nullptr);
    /// Adds another hit of the same one. False when it is too late: then that hit has a number of its own.
    bool Add(const LargeValue& damage, bool isCritical, const Component* whose);
    bool Tick(float seconds);  // false when it is over
    Vector2 GetRoom() const;   // metres that it takes

    int ActiveIndex = -1;  // in the manager's list

    FIELDS(UIDamagePopup, Component, textColor, criticalHitColor, criticalHitIcon, fontSize, fontSizeCriticalHit)

protected:
    void OnDisable() override;

private:
    Ref<WorldLabel> label;
    Ref<const Component> owner;
    LargeValue sum;
    bool isCritical = false;
    float timer = 0, scale = 1;
    Vector3 moveVector{0};
};

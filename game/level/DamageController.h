// Receives the hits on its object, be it the hero, an enemy or a thing, and passes them to the registered handlers. While it is
// shielded, hits do no damage and only raise onBlocked.
#pragma once
#include "engine/object/Component.h"
#include "engine/shared/Event.h"
#include "game/hero/DamageInfo.h"

class DamageController : public Component {
public:
    Event<> onBlocked;  // a shield took the hit

    void HitDamage(const DamageInfo&);
    void SetShielded(bool isOn) { isShielded = isOn; }
    template <class T, class Does> void Register(T* receiver, Does does) { onHitDamage.Register(receiver, does); }
    template <class T, class Does> void Unregister(T* receiver, Does does) { onHitDamage.Unregister(receiver, does); }
    FIELDS(DamageController, Component)

private:
    Event<DamageInfo> onHitDamage;
    bool isShielded = false;
};

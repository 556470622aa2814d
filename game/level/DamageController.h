// Receives the hits on its object, whatever that is, and hands them to those who registered. Nobody is hurt who holds a shield
// before himself.
#pragma once
#include "engine/object/Component.h"
#include "engine/shared/Event.h"
#include "game/hero/DamageInfo.h"

class DamageController : public Component {
public:
    Event<> onBlocked;  // by a shield

    void HitDamage(const DamageInfo&);
    void SetShielded(bool isOn) { isShielded = isOn; }
    template <class T, class Does> void Register(T* receiver, Does does) { onHitDamage.Register(receiver, does); }
    template <class T, class Does> void Unregister(T* receiver, Does does) { onHitDamage.Unregister(receiver, does); }
    FIELDS(DamageController, Component)

private:
    Event<DamageInfo> onHitDamage;
    bool isShielded = false;
};

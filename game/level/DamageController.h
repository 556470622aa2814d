// Receives the hits on its object, whatever that is, and hands them to those who registered. While a boss is introduced nobody
// is hurt: all eyes are on him.
#pragma once
#include "engine/object/Component.h"
#include "engine/shared/Event.h"
#include "game/hero/DamageInfo.h"

class DamageController : public Component {
public:
    void HitDamage(const DamageInfo&);
    template <class T, class Does> void Register(T* receiver, Does does) { onHitDamage.Register(receiver, does); }
    template <class T, class Does> void Unregister(T* receiver, Does does) { onHitDamage.Unregister(receiver, does); }
    FIELDS(DamageController, Component)

private:
    Event<DamageInfo> onHitDamage;
};

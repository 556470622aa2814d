// The door of a vault, as something that can be hit until it breaks.
#pragma once
#include "game/hero/DamageInfo.h"
#include "game/level/enemies/kinds/EnemyStats.h"
#include "game/level/enemies/EnemyTarget.h"

class BankController;
class DamageController;
class KV_SoundSet;
class UIHealthBar;

class BankDoor : public EnemyTarget {
public:
    Needed<BankController> bankController;
    Needed<DamageController> damageController;
    Needed<EnemyStatConfigurationData> health;  // on the road; in a challenge its ObstacleBalancing goes first
    Usual<KV_SoundSet> SFX_HitArmour, SFX_VaultOpens;

    void HitDamage(const DamageInfo&);

    FIELDS(BankDoor, EnemyTarget, bankController, damageController, health, SFX_HitArmour, SFX_VaultOpens)

protected:
    void OnEnable() override;
    void OnFirstFrame() override;
    void OnDisable() override { RemoveHealthBar(); }

private:
    void Break();
    void RemoveHealthBar();

    Ref<UIHealthBar> healthBar;
    LargeValue damages, fullHealth, realHealth;
};

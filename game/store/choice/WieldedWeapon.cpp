/*
 * Keeps the chosen weapon in the preferences, where the key's presence alone tells whether the
 * player has chosen.
 */
#include "game/store/choice/WieldedWeapon.h"
#include "engine/data/Registry.h"
#include "engine/prefs/Preferences.h"

REGISTER(WieldedWeapon);
REGISTER(WeaponIsChosen);

static constexpr const char* key = "WIELD_LEGENDARY_WEAPON";

bool WieldedWeapon::IsSelected() const { return Preferences::Hidden().Has(key); }

// Before a choice the value is MissileLauncher, though IsSelected is false.
void WieldedWeapon::OnEnable() { SetSilently(WeaponSet(Preferences::Hidden().GetInt(key, int(WeaponSet::MissileLauncher)))); }

void WieldedWeapon::SetValue(WeaponSet to, bool isForced) {
    // Must be read before SetInt, which creates the key.
    bool isFirst = !IsSelected();
    Preferences::Hidden().SetInt(key, int(to));
    // A first choice of MissileLauncher equals the default, so it is forced through as a change.
    SharedVariable::SetValue(to, isForced || isFirst);
}

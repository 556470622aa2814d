/*
 * Supplies the log colours: those of the asset that was enabled last, or the default ones while
 * there is none.
 */
#include "game/core/library/KV_Preferences.h"
#include "engine/data/Registry.h"
#include "engine/object/Statics.h"

REGISTER(KV_Preferences);

struct CurrentPreferences {
    Ref<KV_Preferences> fromContent;
    KV_Preferences usual;
};

const KV_Preferences& KV_Preferences::Asset() {
    auto& [fromContent, usual] = Statics<CurrentPreferences>();
    return fromContent ? *fromContent : usual;
}

void KV_Preferences::OnEnable() { Statics<CurrentPreferences>().fromContent = this; }

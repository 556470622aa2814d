/*
 * Restores saved settings as soon as the save group is loaded: at once if it already is, otherwise
 * through OnLoadSave and Begin(). Each path ends in Complete(), which sets the flag, even if the
 * group is missing.
 */
#include "game/startup/steps/SettingsStep.h"
#include "engine/system/Log.h"
#include "engine/text/Texts.h"
#include "game/save/KV_SaveGroup.h"
#include "game/startup/quality/QualityRuntimeController.h"

REGISTER(LoadLocaleSetted);
REGISTER(LoadQuality);

void SettingsStep::OnFirstFrame() {
    if (!playerConfigs) {
        Log::Error("[{}] Player settings save is missing. Continuing with {}.", NameOfType(*this), GetWayOut());
        Complete();
    } else if (playerConfigs->Loaded()) {
        OnLoaded();
    } else {
        playerConfigs->OnLoadSave.Register(this, &SettingsStep::Begin);
    }
}

void SettingsStep::Begin() {
    // Unregisters first, so that a later load of the same group doesn't apply the settings again.
    playerConfigs->OnLoadSave.Unregister(this, &SettingsStep::Begin);
    OnLoaded();
}

void SettingsStep::Complete() {
    SetIfSet(BoolVariableInstancer, true);
}

void LoadLocaleSetted::OnLoaded() {
    if (playerConfigs->HasKey("Language")) {
        int index = playerConfigs->Get("Language", 0);
        // Valid indices run from 0 to Count - 1. A saved -1 or Count becomes 0, because the cast
        // to Language checks nothing.
        if (index < 0 || index >= int(Language::Count)) {
            Log::Warning("[LoadLocaleSetted] Saved locale index {} is out of range. Using default locale.", index);
            index = 0;
        }
        Statics<Texts>().SetLanguage(Language(index));
    }
    Complete();
}

void LoadQuality::OnLoaded() {
    QualityRuntimeController::EnsureInitialized()->ConfigurePreferences(playerConfigs);
    Complete();
}

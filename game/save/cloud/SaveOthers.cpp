#include "game/save/cloud/SaveOthers.h"
#include "engine/prefs/Preferences.h"
#include "game/core/economy/KV_Currency.h"
#include "game/save/cloud/KV_AgroupSave.h"

REGISTER(SaveOthers);

void SaveOthers::OnEnable() { agroupSave->OnStartSave.Register(this, &SaveOthers::SaveData); }

static constexpr const char* levelKey = "kv_current_level";

int SaveOthers::LevelHere() const { return Preferences::Hidden().GetInt(levelKey, 1); }

int SaveOthers::LevelInCloud() const {
    int level = 0;
    std::string problem;
    try {
        SavedValues(agroupSave->Datas().GetJson(saveOthers->GroupName)).Read(levelKey, level, problem);
    } catch (const JsonError&) {}  // such a copy got nowhere
    return level;
}

void SaveOthers::SaveData() {
    auto& loose = Preferences::Hidden();
    saveOthers->Set(levelKey, LevelHere(), false);
    saveOthers->Set("cumulative_Timer", loose.GetFloat("cumulative_Timer"), false);
    for (const char* id : {"KV_UID", "KV_WV_UserId"})
        if (loose.Has(id)) saveOthers->Set(id, loose.GetText(id), false);
    for (auto& currency : currencies)
        if (currency) saveOthers->Set("KV_currency_" + currency->name, loose.GetDouble("KV_currency_" + currency->name), false);
    saveOthers->SaveData();
}

void SaveOthers::RestoreData() {
    auto& loose = Preferences::Hidden();
    auto restore = [&](const std::string& key, auto set) { if (saveOthers->HasKey(key)) set(key); };
    restore(levelKey, [&](auto& key) { loose.SetInt(key, saveOthers->Get(key, 1)); });
    restore("cumulative_Timer", [&](auto& key) { loose.SetFloat(key, saveOthers->Get(key, 0.f)); });
    for (const char* id : {"KV_UID", "KV_WV_UserId"})
        restore(id, [&](auto& key) { loose.SetText(key, saveOthers->Get(key, "")); });
    for (auto& currency : currencies)
        if (currency) restore("KV_currency_" + currency->name, [&](auto& key) { loose.SetDouble(key, saveOthers->Get(key, 0.0)); });
}

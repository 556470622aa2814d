#include "game/save/cloud/SaveOthers.h"
#include "engine/prefs/Preferences.h"
#include "game/core/economy/KV_Currency.h"
#include "game/core/time/InternetTimeHelper.h"
#include "game/facade/GameBoxHelper.h"
#include "game/save/cloud/KV_AgroupSave.h"
#include "game/save/cloud/KV_IDGenerator.h"

REGISTER(SaveOthers);

void SaveOthers::OnEnable() { agroupSave->OnStartSave.Register(this, &SaveOthers::SaveData); }

static constexpr const char *levelKey = "kv_current_level", *playedKey = "cumulative_Timer", *savedAtKey = "SavedAt", *savedByKey = "SavedBy";

// ---- how far each has got

/// At the same level the wallets decide.
bool ProgressMark::HasMoreThan(const ProgressMark& other) const {
    if (level != other.level) return level > other.level;
    return !std::ranges::equal(wallets, other.wallets, std::ranges::less_equal());
}

std::string ProgressMark::Tell() const {
    std::string played = GameBoxHelper::SimpleTimeText(TimeSpan::FromMinutes(std::max(1, int(playedSeconds / 60))));
    return savedAt.size() < 11 ? played : savedAt.substr(1, 10) + " · " + played;
}

ProgressMark SaveOthers::Read(const std::string& json) const {
    ProgressMark mark;
    try {
        SavedValues values(json);
        auto read = [&](const std::string& key, auto& value) {
            std::string problem;
            if (values.Has(key)) values.Read(key, value, problem);
        };
        read(levelKey, mark.level), read(playedKey, mark.playedSeconds), read(savedAtKey, mark.savedAt), read(savedByKey, mark.savedBy);
        for (auto& currency : currencies) read("KV_currency_" + currency->name, mark.wallets.emplace_back());
    } catch (const JsonError&) {}  // such a copy got nowhere
    return mark;
}

ProgressMark SaveOthers::Here() {
    SaveData();
    return Read(saveOthers->Data().Write());
}
ProgressMark SaveOthers::InCloud() const { return Read(agroupSave->Datas().GetJson(saveOthers->GroupName)); }

bool SaveOthers::HasGoneOn() {
    ProgressMark here = Here(), there = InCloud();
    return here.savedBy == there.savedBy && here.level >= there.level;
}

// ---- there and back

/// The cloud gives a device everything but this.
static std::string GetDevice() {
    auto& plain = Preferences::Plain();
    if (!plain.Has("KV_Device")) plain.SetText("KV_Device", KV_IDGenerator::NewId());
    return plain.GetText("KV_Device");
}

void SaveOthers::SaveData() {
    auto& loose = Preferences::Hidden();
    saveOthers->Set(levelKey, loose.GetInt(levelKey, 1), false);
    saveOthers->Set(playedKey, loose.GetFloat(playedKey), false);
    saveOthers->Set(savedAtKey, InternetTimeHelper::TimeNowString(), false);
    saveOthers->Set(savedByKey, GetDevice(), false);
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
    restore(playedKey, [&](auto& key) { loose.SetFloat(key, saveOthers->Get(key, 0.f)); });
    for (const char* id : {"KV_UID", "KV_WV_UserId"})
        restore(id, [&](auto& key) { loose.SetText(key, saveOthers->Get(key, "")); });
    for (auto& currency : currencies)
        if (currency) restore("KV_currency_" + currency->name, [&](auto& key) { loose.SetDouble(key, saveOthers->Get(key, 0.0)); });
}

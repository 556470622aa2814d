#include "game/save/cloud/SaveOthers.h"
#include "engine/prefs/Preferences.h"
#include "engine/ui/Sprite.h"
#include "game/core/economy/KV_Currency.h"
#include "game/core/numbers/KV_KiloFormat.h"
#include "game/core/time/InternetTimeHelper.h"
#include "game/core/time/KV_CumulativePlaytime.h"
#include "game/core/time/TimeHelper.h"
#include "game/facade/GameBoxHelper.h"
#include "game/save/cloud/KV_AgroupSave.h"
#include "game/save/KV_IDGenerator.h"

REGISTER(SaveOthers);

void SaveOthers::OnEnable() {
    cloudSave->OnStartSave.Register(this, &SaveOthers::SaveData);
    cloudSave->isContinued = [this](auto& older, auto& newer) { return ReadCopy(newer).GoesOnFrom(ReadCopy(older)); };
}

static constexpr const char *levelKey = "kv_current_level", *playedKey = "cumulative_Timer", *savedAtKey = "SavedAt", *savedByKey = "SavedBy",
                      *playerKey = "KV_UID", *purchasesKey = "AmountConsumablesPurchases";

// ---- how far each has got

/// At the same level the wallets decide.
bool ProgressMark::IsFurtherThan(const ProgressMark& other) const {
    if (level != other.level) return level > other.level;
    return !std::ranges::equal(wallets, other.wallets, std::ranges::less_equal());
}

bool ProgressMark::HasMoreThan(const ProgressMark& other) const {
    return IsFurtherThan(other) || purchases > other.purchases || playedSeconds > other.playedSeconds + 60;
}

bool ProgressMark::GoesOnFrom(const ProgressMark& older) const {
    bool isSame = !savedBy.empty() && savedBy == older.savedBy && player == older.player;
    return isSame && level >= older.level && purchases >= older.purchases && playedSeconds + 60 >= older.playedSeconds;
}

/// Two states of one evening differ in little else than the wallets.
std::string SaveOthers::Tell(const ProgressMark& mark) const {
    constexpr std::size_t shown = 3;  // those that stand at the top of his screen
    std::string text;
    auto currencies = KV_Currency::All();
    for (std::size_t i = 0; i < std::min(shown, mark.wallets.size()); ++i)
        text += fmt::format("{}<sprite name={}> {}", i ? "   " : "", currencies[i]->Icon()->name, KV_KiloFormat::FormatNumber(std::floor(mark.wallets[i])));
    text += "<br>";
    if (!mark.savedAt.empty()) text += TimeHelper::GetTimeFromString(mark.savedAt).ToLocal().ToText().replace(10, 1, " ").substr(0, 16) + " · ";
    return text + GameBoxHelper::SimpleTimeText(TimeSpan::FromMinutes(std::max(1, int(mark.playedSeconds / 60))));
}

ProgressMark SaveOthers::Read(const std::string& json, const std::string& store) const {
    ProgressMark mark;
    try {
        SavedValues values(json), bought(store == "null" ? "{}" : store);
        auto read = [](SavedValues& from, const std::string& key, auto& value) {
            std::string problem;
            if (from.Has(key)) from.Read(key, value, problem);
        };
        read(values, levelKey, mark.level);
        read(values, playedKey, mark.playedSeconds);
        read(bought, purchasesKey, mark.purchases);
        read(values, savedAtKey, mark.savedAt);
        read(values, savedByKey, mark.savedBy);
        read(values, playerKey, mark.player);
        for (auto* currency : KV_Currency::All()) read(values, "KV_currency_" + currency->name, mark.wallets.emplace_back());
    } catch (const JsonError&) {}  // such a copy got nowhere
    return mark;
}

ProgressMark SaveOthers::Here() {
    SaveData();
    return Read(othersSave->Data().Write(), storeSave ? storeSave->Data().Write() : "{}");
}
ProgressMark SaveOthers::InCloud() const { return ReadCopy(cloudSave->Datas()); }
ProgressMark SaveOthers::ReadCopy(const SavedValues& copy) const {
    return Read(copy.GetJson(othersSave->GroupName), storeSave ? copy.GetJson(storeSave->GroupName) : "{}");
}

/// Only this device knows it: the cloud must not give it to others.
static constexpr const char* takenKey = "KV_TakenCopy";
/// Whoever takes back what he had replaced leaves behind what this device has in the cloud: that is decided, too.
void SaveOthers::RememberTaken() {
    ProgressMark lying = ReadCopy(cloudSave->GetCopy());
    Preferences::Plain().SetText(takenKey, (HasGoneOnFrom(lying) ? lying : InCloud()).GetStamp());
}

bool SaveOthers::HasGoneOnFrom(const ProgressMark& copy) {
    if (copy.savedBy.empty()) return false;
    if (Preferences::Plain().GetText(takenKey) == copy.GetStamp()) return true;
    ProgressMark here = Here();
    return here.savedBy == copy.savedBy && here.player == copy.player && here.level >= copy.level;
}

bool SaveOthers::IsLeftBehind() {
    ProgressMark here = Here(), there = InCloud();
    bool isAnothers = !there.player.empty() && there.player != here.player;
    return !HasGoneOn() && (isAnothers || there.HasMoreThan(here));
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
    othersSave->Set(levelKey, loose.GetInt(levelKey, 1), false);
    othersSave->Set(playedKey, KV_CumulativePlaytime::GetCumulativeTime(), false);
    othersSave->Set(savedAtKey, InternetTimeHelper::TimeNowString(), false);
    othersSave->Set(savedByKey, GetDevice(), false);
    for (const char* id : {playerKey, "KV_WV_UserId"})
        if (loose.Has(id)) othersSave->Set(id, loose.GetText(id), false);
    for (auto* currency : KV_Currency::All())
        othersSave->Set("KV_currency_" + currency->name, loose.GetDouble("KV_currency_" + currency->name), false);
    othersSave->SaveData();
}

void SaveOthers::RestoreData() {
    auto& loose = Preferences::Hidden();
    auto restore = [&](const std::string& key, auto set) { if (othersSave->HasKey(key)) set(key); };
    restore(levelKey, [&](auto& key) { loose.SetInt(key, othersSave->Get(key, 1)); });
    restore(playedKey, [&](auto& key) { loose.SetFloat(key, othersSave->Get(key, 0.f)); });
    for (const char* id : {playerKey, "KV_WV_UserId"})
        restore(id, [&](auto& key) { loose.SetText(key, othersSave->Get(key, "")); });
    for (auto* currency : KV_Currency::All())
        restore("KV_currency_" + currency->name, [&](auto& key) { loose.SetDouble(key, othersSave->Get(key, 0.0)); });
}

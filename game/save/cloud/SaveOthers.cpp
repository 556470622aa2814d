#include "game/save/cloud/SaveOthers.h"
#include "engine/object/Contains.h"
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
                      *playerKey = "KV_UID", *purchasesKey = "AmountConsumablesPurchases", *transactionsKey = "RecentTransactions";

// ---- comparing the progress of this device and the cloud

/// At the same level, a larger amount of any currency counts as further.
bool ProgressMark::IsFurtherThan(const ProgressMark& other) const {
    if (level != other.level) return level > other.level;
    return !std::ranges::equal(wallets, other.wallets, std::ranges::less_equal());
}

bool ProgressMark::HasMoreThan(const ProgressMark& other) const {
    bool hasOwnPurchase = std::ranges::any_of(transactions, [&](auto& one) { return !Contains(other.transactions, one); });
    return IsFurtherThan(other) || purchases > other.purchases || hasOwnPurchase || playedSeconds > other.playedSeconds + 60;
}

bool ProgressMark::GoesOnFrom(const ProgressMark& older) const {
    bool isSame = !savedBy.empty() && savedBy == older.savedBy && player == older.player;
    return isSame && level >= older.level && purchases >= older.purchases && playedSeconds + 60 >= older.playedSeconds;
}

/// Describes a state for the player's choice. Currencies come first, since two states of one evening hardly differ in anything
/// else.
std::string SaveOthers::Tell(const ProgressMark& mark) const {
    constexpr std::size_t shown = 3;  // the currencies at the top of the player's screen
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
        read(bought, transactionsKey, mark.transactions);
        read(values, savedAtKey, mark.savedAt);
        read(values, savedByKey, mark.savedBy);
        read(values, playerKey, mark.player);
        for (auto* currency : KV_Currency::All()) read(values, "KV_currency_" + currency->name, mark.wallets.emplace_back());
    } catch (const JsonError&) {}  // an unreadable copy counts as no progress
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

/// The stamp of the copy that the player has chosen to take. In Preferences::Plain(), since it must not reach other devices by
/// the cloud.
static constexpr const char* takenKey = "KV_TakenCopy";
/// If the player restores progress that he had replaced, he also gives up the copy that this device has in the cloud: then
/// remembers that copy, so that he isn't asked about it.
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

// ---- copying the values into their group and back

/// The id of this device: the only value that is never taken over from the cloud.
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

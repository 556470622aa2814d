/*
 * Keeps the saved part of a building and writes it to the save group after each change. Times
 * exist twice, as text for the save and as DateTime for computing, and Stamp and ReadTime set both
 * together. Init must run first, since it supplies the group and key that Save needs.
 */
#include "game/camp/model/BuildingSaveData.h"
#include "game/core/time/InternetTimeHelper.h"
#include "game/core/time/TimeHelper.h"
#include "game/save/KV_SaveGroup.h"
#include <cmath>

// The time is moved back by `ago`: at 12:00:00, 30 seconds give 11:59:30.
static void Stamp(std::string& text, DateTime& time, TimeSpan ago = {}) {
    time = InternetTimeHelper::TimeNow() - ago;
    text = TimeHelper::TimeFormatted(time);
}

void BuildingSaveData::Init(const Ref<KV_SaveGroup>& group, const std::string& saveKey, bool startConstructed, int maxLevel) {
    *this = group->Get(saveKey, BuildingSaveData(startConstructed));
    // Set after the assignment above, which overwrites every member.
    campSave = group;
    key = saveKey;
    wasMended = false;
    Mend(maxLevel);
    if (wasMended) Save();
}

/// Repairs impossible values, as a wrong clock or an edited file leaves them.
void BuildingSaveData::Mend(int maxLevel) {
    // Only a real change marks the data as mended, so a sound save isn't written again. Storage is
    // tested with isfinite first because std::max(NaN, 0) would return NaN.
    auto set = [this](auto& value, auto sound) {
        if (value != sound) {
            value = sound;
            wasMended = true;
        }
    };
    set(Level, std::clamp(Level, 0, maxLevel));
    set(RemovedMinutes, std::max(RemovedMinutes, 0));
    set(RVUseds, std::max(RVUseds, 0));
    set(IndexAlly, std::max(IndexAlly, -1));
    set(Storage, std::isfinite(Storage) ? std::max(Storage, 0.f) : 0.f);
    if (Producting) {
        ReadTime(StartProductionString, StartProductionTime);
        ReadTime(StartLastProductionString, StartLastProductionTime);
    }
    if (InConstruction) ReadTime(StartConstructionString, StartConstructionTime);
    if (Upgrading) ReadTime(StartUpgradeString, StartUpgradeTime);
}

/// An unreadable time, or one in the future, is replaced by one long past: then the wait is over, and the storage full.
void BuildingSaveData::ReadTime(std::string& text, DateTime& time) {
    time = std::max(TimeHelper::GetPastTime(text), TimeHelper::GetTimeFromString(""));
    std::string sound = TimeHelper::TimeFormatted(time);
    // A mere difference in format also counts, and makes Init save the new text.
    wasMended |= text != sound;
    text = sound;
}

void BuildingSaveData::Save() const { if (campSave && key.find_first_not_of(' ') != std::string::npos) campSave->Set(key, *this); }

// Called at both the start and the end of a wait, so that minutes and skips of one never count for
// the next.
void BuildingSaveData::EndWait() { RemovedMinutes = RVUseds = 0; }

void BuildingSaveData::StartConstruction() {
    EndWait();
    InConstruction = true;
    Stamp(StartConstructionString, StartConstructionTime);
    Save();
}

void BuildingSaveData::OnFinishConstruction() {
    EndWait();
    InConstruction = false;
    Constructed = true;
    Save();
}

// Storage is kept, so what was stored before can still be gathered during the upgrade.
void BuildingSaveData::StartUpgrade() {
    EndWait();
    Upgrading = true;
    Producting = false;
    IndexAlly = -1;
    Stamp(StartUpgradeString, StartUpgradeTime);
    Save();
}

void BuildingSaveData::OnFinishUpgrade() {
    EndWait();
    Upgrading = false;
    UpgradeCompleted = true;
    Save();
}

void BuildingSaveData::Upgrade() {
    EndWait();
    Upgrading = UpgradeCompleted = false;
    ++Level;
    Save();
}

void BuildingSaveData::RemoveMinutes(int amountMinutes) {
    RemovedMinutes += amountMinutes;
    ++RVUseds;
    Save();
}

void BuildingSaveData::SetWorker(int indexAlly) {
    IndexAlly = indexAlly;
    // Index 0 is a worker too; only a negative one means nobody.
    Producting = indexAlly >= 0;
    if (Producting) {
        Stamp(StartProductionString, StartProductionTime);
        StartLastProductionString = StartProductionString;
        StartLastProductionTime = StartProductionTime;
    }
    Save();
}

// `begun` is how long the tick in progress has already run. With ticks of 60 seconds and 150
// passed, the amount covers two ticks and the new start lies 30 seconds back, so no time is lost.
void BuildingSaveData::StoreResource(float amount, TimeSpan begun) {
    Storage += amount;
    Stamp(StartLastProductionString, StartLastProductionTime, begun);
    Save();
}

// Takes what stays, not what is removed: of 7.5 units 7 are gathered, and `rest` is 0.5.
void BuildingSaveData::GatherStorageResources(float rest) {
    Storage = rest;
    if (Producting) Stamp(StartLastProductionString, StartLastProductionTime);
    Save();
}

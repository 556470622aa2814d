#include "game/economy/stats/StatConfigurationData.h"
#include "engine/data/Registry.h"
#include "engine/system/Log.h"
#include "game/audio_fx/sound/KV_AudioHelper.h"
#include "game/core/library/Utility.h"
#include "game/core/numbers/LargeValueExtensions.h"
#include "game/save/KV_SaveGroup.h"

REGISTER(StatValueData);
REGISTER(StatConfigurationData);

LargeValue StatValueData::GetValue(int timesPurchased) const { return LargeValueExtensions::Pow(CoefficientValue, timesPurchased) * BaseValue; }

std::string StatConfigurationData::GetKey() const {
    return fmt::format("STAT_{}_LEVEL", Utility::ToUpper(EnumName(Type)));
}

void StatConfigurationData::Initialize() {
    timesPurchased = std::max(0, saveGroup->Get(GetKey(), 0));
    if (Values) LoadValue();
}

void StatConfigurationData::LoadValue() {
    valueVariable->SetValue(Values->GetValue(timesPurchased));
}

void StatConfigurationData::SetValue(const Ref<StatValueData>& values) {
    if (!values) return;
    Values = values;
    LoadValue();
}

/// The price is whole, so that a button asks for exactly what it shows. The factor below 1 keeps a price that is whole but for
/// float errors from being rounded up. No price is higher than a wallet can hold.
double StatConfigurationData::GetNextPrice() const {
    return std::min(std::ceil(double(BaseCoast) * std::pow(double(CoefficientCoast), timesPurchased) * (1 - 1e-6)), std::numeric_limits<double>::max());
}

void StatConfigurationData::Upgrade(bool save) {
    if (!Initialized()) return Log::Error("The data was not been initialized!!!");
    KV_AudioHelper::Play(soundUpgrade);
    ++timesPurchased;
    saveGroup->Set(GetKey(), timesPurchased, save);
    LoadValue();
    RaiseIfSet(OnUpgrade);
}

void StatConfigurationData::SaveData() { saveGroup->Set(GetKey(), timesPurchased); }

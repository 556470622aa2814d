#include "game/services/offerwall/OfferwallConditions.h"
#include "engine/object/SceneObject.h"
#include "engine/system/Log.h"

REGISTER(OW_Condition_Bool);
REGISTER(OW_Condition_SameOrBiggerInt);

bool DoAllHold(const OW_Conditions& conditions) {
    return std::ranges::all_of(conditions, [](auto& one) { return one->Call(); });
}

bool OW_Condition_Bool::Call() const {
    if (IsListNotEmpty()) return std::ranges::any_of(variablesToCheck, [this](auto& one) { return one && one->GetValue() == checker; });
    if (varibleToCheck) return varibleToCheck->GetValue() == checker;
    Log::Error("BOOL CONDITIONS:Missing References!!!");
    return false;
}

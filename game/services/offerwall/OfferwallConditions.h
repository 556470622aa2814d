// Conditions that data sets for the prompts about offers. Of a list, all must hold.
#pragma once
#include "engine/shared/SharedVariable.h"
#include "game/core/events/KV_SharedReference.h"
#include "game/core/events/SharedCondition.h"

using OW_Conditions = std::vector<Ref<SharedCondition>>;
bool DoAllHold(const OW_Conditions&);

/// True if one of variablesToCheck equals checker, or varibleToCheck if that list is empty.
class OW_Condition_Bool : public SharedCondition {
public:
    Ref<SharedBool> varibleToCheck;
    std::vector<Ref<SharedBool>> variablesToCheck;
    bool checker = true;

    bool IsListNotEmpty() const { return !variablesToCheck.empty(); }
    bool Call() const override;
    FIELDS(OW_Condition_Bool, SharedCondition, varibleToCheck, variablesToCheck, checker)
};

class OW_Condition_SameOrBiggerInt : public SharedCondition {
public:
    KV_SharedIntReference valueToCheck, checker;
    bool Call() const override { return valueToCheck.GetValue() >= checker.GetValue(); }
    FIELDS(OW_Condition_SameOrBiggerInt, SharedCondition, valueToCheck, checker)
};

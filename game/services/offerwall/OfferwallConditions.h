// What designers ask before an offer prompt appears: lists of conditions that must all hold.
#pragma once
#include "engine/shared/SharedVariable.h"
#include "game/core/events/KV_SharedReference.h"
#include "game/core/events/SharedCondition.h"

using OW_Conditions = std::vector<Ref<SharedCondition>>;
bool DoAllHold(const OW_Conditions&);

/// One of the variables has the wanted value; without a list, the single one has.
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

// A question that designers plug into a lock or a purchase: is there room for so many allies? Each kind is an asset type.
#pragma once
#include "engine/object/ConfigAsset.h"

class SharedCondition : public ConfigAsset {
public:
    virtual bool Call() const = 0;
    FIELDS(SharedCondition, ConfigAsset)
};

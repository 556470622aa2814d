// Base class of conditions that designers put into a lock or a purchase, such as whether there is room for more allies. Each
// kind of condition is a type of asset.
#pragma once
#include "engine/object/ConfigAsset.h"

class SharedCondition : public ConfigAsset {
public:
    virtual bool Call() const = 0;
    FIELDS(SharedCondition, ConfigAsset)
};

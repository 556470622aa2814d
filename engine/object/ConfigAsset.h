// Base class of assets: data that designers write in content/, with one instance for the whole run, found by its type and name.
// Many managers are assets too; they keep their run-time state in plain members, and reset it in OnEnable().
#pragma once
#include "engine/data/Fields.h"
#include "engine/object/Ref.h"

class ConfigAsset : public Object {
public:
    /// Part of save keys and event names: renaming an asset loses what players stored for it.
    std::string name;
    std::string Describe() const override { return "@" + name; }

    // The order of these calls is open, but all assets are created, named and read before the first OnEnable().
    virtual void OnEnable() {}
    virtual void OnDisable() {}  // the game ends, or the content is unloaded

    FIELDS(ConfigAsset, NoBase)
};

// What designers edit and everybody shares: one instance for the whole run, found by its type and name. Many managers
// are assets too; they keep their run-time state in plain members and begin afresh in OnEnable.
#pragma once
#include "engine/data/Fields.h"
#include "engine/object/Ref.h"

class ConfigAsset : public Object {
public:
    /// Part of save keys and event names: renaming an asset loses what players stored for it.
    std::string name;
    std::string Describe() const override { return "@" + name; }

    // All assets are made, named and read before the first is enabled, in any order.
    virtual void OnEnable() {}
    virtual void OnDisable() {}  // the game ends, or the content is unloaded

    FIELDS(ConfigAsset, NoBase)
};

// Unlocks a feature regardless of its own lock, once a condition has been met. Tabs and challenges ask it. The asset's name is
// part of the save key.
#pragma once
#include "engine/object/ConfigAsset.h"
#include "engine/shared/Event.h"

class KV_SaveGroup;

class ForceUnlock : public ConfigAsset {
public:
    Usual<KV_SaveGroup> tabsSave;
    Event<> OnForceUnlock;

    bool Unlocked() const;
    bool Initialized() const { return initialized; }
    void Init();  // starts watching the condition
    void Unlock();

    FIELDS(ForceUnlock, ConfigAsset, tabsSave)
    OPERATIONS(ForceUnlock, Unlock)

protected:
    virtual void OnInit() = 0;       // unlocks at once, or starts watching
    virtual void CheckUnlock() = 0;  // called when the condition may have changed
    void OnDisable() override;

private:
    const std::string& GetKey() const;

    bool initialized = false;
    mutable std::string key;  // made once, since it is needed often
};

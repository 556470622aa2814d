// A lock that opens once its condition is met, and stays open for good: that is saved. Buildings, sections of the store and
// missions ask it, show its text or its warning, and are told when it opens. The asset's name is part of the save key.
#pragma once
#include "engine/object/ConfigAsset.h"
#include "engine/shared/Event.h"

class KV_SaveGroup;

class LockAny : public ConfigAsset {
public:
    Needed<KV_SaveGroup> lockAnySave;

    bool Locked() const;
    /// Begins to watch the condition. Call it before the first Locked(); calling it again does no harm.
    virtual void Init() = 0;
    virtual std::string GetLockedText() const = 0;
    void ShowWarn() const;
    void Unlock();
    template <class T, class Does> void Register(T* receiver, Does does) { onUnlock.Register(receiver, does); }
    template <class T, class Does> void Unregister(T* receiver, Does does) { onUnlock.Unregister(receiver, does); }

    FIELDS(LockAny, ConfigAsset, lockAnySave)
    OPERATIONS(LockAny, Unlock, ShowWarn)

protected:
    void OnDisable() override { onUnlock.Reset(); }

private:
    const std::string& GetKey() const;

    Event<> onUnlock;
    mutable std::string key;  // kept, since managers ask several times a second
};

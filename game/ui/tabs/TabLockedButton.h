// The lock of a section: it opens at a level, a quest, an event or the end of a tutorial. That it has opened is saved.
#pragma once
#include "game/progression/Gate.h"

class ForceUnlock;
class KV_SaveGroup;

class TabLockedButton : public ConfigAsset {
public:
    enum class LockedType { UnlockManual, UnlockAtLevelX, UnlockAtQuestX, UnlockOnEvent, UnlockTutorialCompleted };

    std::string ID;  // part of the save key; the asset's name, if there is none
    Usual<KV_SaveGroup> tabsSave;
    LockedType lockedType = LockedType::UnlockManual;
    KV_SharedIntReference level, questNumber;
    Ref<SharedVoidEvent> onEvent;
    std::string tutorialName;
    Ref<::ForceUnlock> forceUnlock;  // opens the lock, too
    TextWith<1, 0> warnLocked;      // {0}, if there is one, is the level or the quest
    LocalizedString warnLocked2;     // in place of warnLocked while warn2Variable is true
    Ref<SharedBool> warn2Variable;

    bool Locked() const;
    void Initialize();  // opens at once if it may, else watches for the moment
    template <class T, class Does> void Register(T* receiver, Does does) { onUnlock.Register(receiver, does); }
    template <class T, class Does> void Unregister(T* receiver, Does does) { onUnlock.Unregister(receiver, does); }
    void Unlock();
    void WarnLocked() const;
    std::string GetLockedText() const;
    Gate GetGate() const;  // the level, quest or tutorial that the lock waits for, if any

    FIELDS(TabLockedButton, ConfigAsset, ID, tabsSave, lockedType, level, questNumber, onEvent, tutorialName, forceUnlock,
           warnLocked, warnLocked2, warn2Variable)
    OPERATIONS(TabLockedButton, Unlock, WarnLocked)

protected:
    void OnEnable() override { isWatching = false; }

private:
    const std::string& GetSaveKey() const;
    bool IsDue() const;
    void Check() { if (Locked() && IsDue()) Unlock(); }

    Event<> onUnlock;
    bool isWatching = false;
    mutable std::string saveKey;  // made only once, as Locked() is asked all the time in battles
};
NAMES(TabLockedButton::LockedType, UnlockManual, UnlockAtLevelX, UnlockAtQuestX, UnlockOnEvent, UnlockTutorialCompleted)

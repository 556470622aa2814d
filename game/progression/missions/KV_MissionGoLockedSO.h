// The reason why a mission's button "Go" leads nowhere yet: a level, a quest, a locked tab or another lock.
#pragma once
#include "engine/text/Texts.h"
#include "game/progression/Gate.h"

class LockAny;
class TabLockedButton;

class KV_MissionGoLockedSO : public ConfigAsset {
public:
    enum class LockType { Level, Quest, TabLock, LockAny };

    LockType lockType = LockType::Level;
    TextWith<1, 0> lockText;  // {0} is the level or the quest
    KV_SharedIntReference value;
    Ref<TabLockedButton> tabLock;
    Ref<::LockAny> lockAny;

    bool IsLocked() const;
    void ShowLockMessage() const;

    FIELDS(KV_MissionGoLockedSO, ConfigAsset, lockType, lockText, value, tabLock, lockAny)

private:
    Gate GetGate() const;
};
NAMES(KV_MissionGoLockedSO::LockType, Level, Quest, TabLock, LockAny)

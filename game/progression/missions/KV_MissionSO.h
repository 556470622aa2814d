// A mission: what it asks for, what it pays, and where "Go" leads. All of them are in content/missions/; the set that holds
// them is a KV_MissionsManagerSO, and how far the player is says a KV_MissionProgress.
#pragma once
#include "engine/shared/CallList.h"
#include "engine/text/Texts.h"
#include "game/economy/Reward.h"
#include "game/progression/types.h"

class KV_MissionGoLockedSO;
class KV_MissionRequirementSO;
class KV_MissionsManagerSO;

class KV_MissionSO : public ConfigAsset {
public:
    std::string missionID;  // within its set; saves know it by that
    float counter = 1;      // how much is asked for
    KV_MissionType MissionType = KV_MissionType::Easy;
    Reward reward;          // of a Custom one; the others pay what their set does
    Needed<KV_MissionRequirementSO> requirement;
    bool useRequirement = true;        // the text says how much
    TextWith<1, 0> singular, plural;   // for one, and for more
    CallList<> goAction;               // leads to where it is done
    Ref<KV_MissionGoLockedSO> lockedSO;

    virtual float GetCounter() const { return counter; }
    virtual float GetCustomProgress() const { return 0; }  // of a Custom one
    virtual bool CountsOn() const { return false; }        // reports also once it is reached

    std::string GetMissionText() const;
    bool IsGoLocked() const;
    void Go() const;

    FIELDS(KV_MissionSO, ConfigAsset, missionID, counter, MissionType, reward, requirement, useRequirement, singular, plural, goAction, lockedSO)
};

/// Wants all others of its set to be claimed.
class KV_MissionCompleteAll : public KV_MissionSO {
public:
    Needed<KV_MissionsManagerSO> missionsManager;

    float GetCounter() const override;
    float GetCustomProgress() const override;
    /// The claim that it waits for completes it before its own requirement hears of that.
    bool CountsOn() const override { return true; }

    FIELDS(KV_MissionCompleteAll, KV_MissionSO, missionsManager)
};

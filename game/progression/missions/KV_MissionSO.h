// A mission of the day or the week: what it asks for, what it pays, and where its button "Go" leads. All missions are in
// content/missions/. A KV_MissionsManagerSO is the set that holds them, a KV_MissionProgress says how far the player is with one.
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
    std::string missionID;  // unique in its set, and its key in saved data
    float counter = 1;      // how much is asked for
    KV_MissionType MissionType = KV_MissionType::Easy;
    Reward reward;          // only for Custom; Easy and Hard missions pay the set's reward
    Needed<KV_MissionRequirementSO> requirement;
    bool useRequirement = true;        // the text names the counter, as {0}
    TextWith<1, 0> singular, plural;   // the text for a counter of 1, and for more
    CallList<> goAction;               // opens the place where the mission is done
    Ref<KV_MissionGoLockedSO> lockedSO;  // why "Go" may be locked

    virtual float GetCounter() const { return counter; }
    virtual float GetCustomProgress() const { return 0; }  // measured for Custom missions
    virtual bool CountsOn() const { return false; }        // whether it still reports progress once it is completed

    std::string GetMissionText() const;
    bool IsGoLocked() const;
    void Go() const;
    void FindMistakes(Mistakes&) const;

    FIELDS(KV_MissionSO, ConfigAsset, missionID, counter, MissionType, reward, requirement, useRequirement, singular, plural, goAction, lockedSO)
};

/// The mission that asks the player to claim all other missions of its set.
class KV_MissionCompleteAll : public KV_MissionSO {
public:
    Needed<KV_MissionsManagerSO> missionsManager;

    float GetCounter() const override;
    float GetCustomProgress() const override;
    /// The last claim completes this mission at once, and only then its requirement reports that claim.
    bool CountsOn() const override { return true; }

    FIELDS(KV_MissionCompleteAll, KV_MissionSO, missionsManager)
};

// All kinds of things that missions can ask for. Each counts 1 for every occurrence that passes its filter.
#pragma once
#include "engine/shared/SharedEvent.h"
#include "engine/shared/SharedVariable.h"
#include "game/allies/types.h"
#include "game/economy/types.h"
#include "game/progression/missions/KV_MissionRequirementSO.h"
#include "game/progression/types.h"

class ItemStoreNoIAP;
class KV_MissionsManagerSO;
class TimedSupply;
class TotalIncomePerKill;

/// Allies that are recruited, also those that come as a reward, or allies that are merged.
class KV_RequirementAllies : public KV_MissionRequirementSO {
public:
    enum class ActionType { Merge, Recruit };

    ActionType actionType = ActionType::Merge;
    bool anyAllyType = true;
    AllyType allyType = AllyType::Melee;

    FIELDS(KV_RequirementAllies, KV_MissionRequirementSO, actionType, anyAllyType, allyType)

protected:
    void Listen(bool isOn) override;

private:
    void CountAlly(const SavedAlly&);
};
NAMES(KV_RequirementAllies::ActionType, Merge, Recruit)

/// Anything that has a shared event in data: kills, levels won, videos.
class KV_RequirementSharedEvent : public KV_MissionRequirementSO {
public:
    std::vector<Ref<SharedEventBase>> sharedEvents;
    FIELDS(KV_RequirementSharedEvent, KV_MissionRequirementSO, sharedEvents)
protected:
    void Listen(bool isOn) override;
};

/// Challenges that were won.
class KV_RequirementChallenge : public KV_MissionRequirementSO {
public:
    bool anyChallenge = true;
    ChallengeType challengeType = ChallengeType::BossRush;
    FIELDS(KV_RequirementChallenge, KV_MissionRequirementSO, anyChallenge, challengeType)
protected:
    void Listen(bool isOn) override;
    virtual bool Counts(int) const { return true; }  // whether a win at that difficulty counts
private:
    void CountWin(ChallengeType, int difficulty);
};

/// Upgrades of the camp's buildings.
class KV_RequirementBuildingUpgrade : public KV_MissionRequirementSO {
public:
    FIELDS(KV_RequirementBuildingUpgrade, KV_MissionRequirementSO)
protected:
    void Listen(bool isOn) override;
    bool IsExhausted() const override;
};

/// How often the player gathers what the camp has produced.
class KV_RequirementGatherResources : public KV_MissionRequirementSO {
public:
    FIELDS(KV_RequirementGatherResources, KV_MissionRequirementSO)
protected:
    void Listen(bool isOn) override;
};

/// Expeditions whose spoils were claimed.
class KV_RequirementExpeditions : public KV_MissionRequirementSO {
public:
    FIELDS(KV_RequirementExpeditions, KV_MissionRequirementSO)
protected:
    void Listen(bool isOn) override;
};

/// Claims of other missions, for the KV_MissionCompleteAll.
class KV_RequirementCompleteAllMissions : public KV_MissionRequirementSO {
public:
    Needed<KV_MissionsManagerSO> missionsManager;
    FIELDS(KV_RequirementCompleteAllMissions, KV_MissionRequirementSO, missionsManager)
protected:
    void Listen(bool isOn) override;
};

/// Days on which the player opens the game. Each set needs an asset of its own: it looks at the clock when a record begins to listen.
class KV_RequirementLogin : public KV_MissionRequirementSO {
public:
    void Initialize() override;
    void OnCreateMission() override;
    FIELDS(KV_RequirementLogin, KV_MissionRequirementSO)
protected:
    void Listen(bool isOn) override;
private:
    void BeginDay();
    bool RememberDay() const;
    bool isCounted = false;  // the latest record has counted this day
    DateTime madeAt;         // when the latest set was made
};

class KV_RequirementOpenCrates : public KV_MissionRequirementSO {
public:
    FIELDS(KV_RequirementOpenCrates, KV_MissionRequirementSO)
protected:
    void Listen(bool isOn) override;
};

class KV_RequirementUpgradePerks : public KV_MissionRequirementSO {
public:
    FIELDS(KV_RequirementUpgradePerks, KV_MissionRequirementSO)
protected:
    void Listen(bool isOn) override;
    bool IsExhausted() const override;
};

class KV_RequirementOpenSupplies : public KV_MissionRequirementSO {
public:
    FIELDS(KV_RequirementOpenSupplies, KV_MissionRequirementSO)
protected:
    void Listen(bool isOn) override;
};

class KV_RequirementTimedSupply : public KV_MissionRequirementSO {
public:
    Needed<TimedSupply> timedSupply;
    void OnCreateMission() override;
    FIELDS(KV_RequirementTimedSupply, KV_MissionRequirementSO, timedSupply)
protected:
    void Listen(bool isOn) override;
};

/// Purchases in the store that cost no real money.
class KV_RequirementPurchaseBlackMarket : public KV_MissionRequirementSO {
public:
    std::vector<Ref<ItemStoreNoIAP>> items;
    FIELDS(KV_RequirementPurchaseBlackMarket, KV_MissionRequirementSO, items)
protected:
    void Listen(bool isOn) override;
};

class KV_RequirementUpgradeStat : public KV_MissionRequirementSO {
public:
    bool upgradeAny = false;
    UpgradeType upgradeType = UpgradeType::Income;
    Usual<TotalIncomePerKill> totalIncomePerKill;
    FIELDS(KV_RequirementUpgradeStat, KV_MissionRequirementSO, upgradeAny, upgradeType, totalIncomePerKill)
protected:
    void Listen(bool isOn) override;
    bool IsExhausted() const override;
};

class KV_RequirementUpgradeWeapon : public KV_MissionRequirementSO {
public:
    FIELDS(KV_RequirementUpgradeWeapon, KV_MissionRequirementSO)
protected:
    void Listen(bool isOn) override;
};

// Condition on a deed that makes the player stronger: whether he can do it now (can pay for it, has the cards, has the room), and
// whether he has ever done it. So tutorials and advices never tell him what he knows already or can't do yet.
#pragma once
#include "game/tutorial/conditions/ConditionKinds.h"

class AllyRecruitData;
class BoostSO;
class TabData;

/// A new deed needs a line in ConditionDeed.cpp.
enum class Deed {
    RaiseHealth, RaiseStats, OpenSupply, UpgradeWeapons, RecruitAllies, PlaceAlly, MergeAllies, OpenPerkCrate, EquipPerk, FirePerk, UpgradePerks, TrainHero,
    BoostDamage, Build, SendToWork
};
NAMES(Deed, RaiseHealth, RaiseStats, OpenSupply, UpgradeWeapons, RecruitAllies, PlaceAlly, MergeAllies, OpenPerkCrate, EquipPerk,
      FirePerk, UpgradePerks, TrainHero, BoostDamage, Build, SendToWork)

/// New: possible now, and never done. NotNew: anything else.
enum class DeedState { Possible, Done, New, NotNew };
NAMES(DeedState, Possible, Done, New, NotNew)

class ConditionDeed : public PolledCondition {
public:
    ::Deed Deed = ::Deed::RaiseStats;
    DeedState Is = DeedState::Possible;
    Usual<AllyRecruitData> recruiting{"RecruitOne"};
    Usual<BoostSO> damageBoost;
    Usual<TabData> alliesTab, perksTab, trainingTab, campTab;  // while one is locked, its deeds aren't possible
    bool IsConditionCompleted() const override;
    FIELDS(ConditionDeed, PolledCondition, Deed, Is, recruiting, damageBoost, alliesTab, perksTab, trainingTab, campTab)
};

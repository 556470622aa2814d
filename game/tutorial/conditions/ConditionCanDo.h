// Something that would make the player stronger lies within his reach just now: he can pay for it, has the cards, has the room. So
// that nobody is told to do what he can't.
#pragma once
#include "engine/shared/SharedVariable.h"
#include "game/hero/HeroShared.h"
#include "game/tutorial/conditions/ConditionKinds.h"

class AlliesManager;
class AllyRecruitData;
class PerksManagerSO;
class TabData;

/// What makes him stronger; a new one needs a line in ConditionCanDo.cpp.
enum class Deed {
    RaiseStats, OpenSupply, UpgradeWeapons, RecruitAllies, PlaceAlly, MergeAllies, OpenPerkCrate, EquipPerk, UpgradePerks, TrainHero
};
NAMES(Deed, RaiseStats, OpenSupply, UpgradeWeapons, RecruitAllies, PlaceAlly, MergeAllies, OpenPerkCrate, EquipPerk, UpgradePerks, TrainHero)

class ConditionCanDo : public PolledCondition {
public:
    ::Deed Deed = ::Deed::RaiseStats;
    bool Can = true;
    Usual<AlliesManager> alliesManager{"Roster"};
    Usual<AllyRecruitData> recruiting{"RecruitOne"};
    Usual<PerksManagerSO> perksManager{"Perks"};
    Usual<TabData> perksTab, trainingTab;  // locked at first
    Usual<HeroDataVariable> hero{"EquippedHero"};
    bool IsConditionCompleted() const override;
    FIELDS(ConditionCanDo, PolledCondition, Deed, Can, alliesManager, recruiting, perksManager, perksTab, trainingTab, hero)
};

// Something that makes the player stronger: can he do it just now (he can pay for it, has the cards, has the room), has he ever done
// it? So that nobody is told what he knows, or what he can't do.
#pragma once
#include "game/tutorial/conditions/ConditionKinds.h"

class AllyRecruitData;
class TabData;

/// A new one needs a line in ConditionDeed.cpp.
enum class Deed {
    RaiseHealth, RaiseStats, OpenSupply, UpgradeWeapons, RecruitAllies, PlaceAlly, MergeAllies, OpenPerkCrate, EquipPerk, FirePerk, UpgradePerks, TrainHero,
    Build, SendToWork
};
NAMES(Deed, RaiseHealth, RaiseStats, OpenSupply, UpgradeWeapons, RecruitAllies, PlaceAlly, MergeAllies, OpenPerkCrate, EquipPerk,
      FirePerk, UpgradePerks, TrainHero, Build, SendToWork)

/// New: he can, and never did.
enum class DeedState { Possible, Done, New, NotNew };
NAMES(DeedState, Possible, Done, New, NotNew)

class ConditionDeed : public PolledCondition {
public:
    ::Deed Deed = ::Deed::RaiseStats;
    DeedState Is = DeedState::Possible;
    Usual<AllyRecruitData> recruiting{"RecruitOne"};
    Usual<TabData> perksTab, trainingTab;  // locked at first
    bool IsConditionCompleted() const override;
    FIELDS(ConditionDeed, PolledCondition, Deed, Is, recruiting, perksTab, trainingTab)
};

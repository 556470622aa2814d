// A journey of some allies and a hero: where it goes, who is with it, and how far it has come.
#pragma once
#include "game/expeditions/types.h"

class ExpeditionReward;

struct Expedition {
    ExpeditionPlace Place{};
    ExpeditionRank Rank = ExpeditionRank::White;
    int Leader = -1;               // in the WorkersManager's list of heroes
    bool InExpedition = false, Completed = false;
    std::vector<int> IndexAllies;  // one for each who is needed; -1: still to be found
    Ref<::ExpeditionReward> ExpeditionReward;

    ExpeditionState State() const {
        return Completed ? ExpeditionState::Completed : InExpedition ? ExpeditionState::InProgress : ExpeditionState::Available;
    }
    FIELDS(Expedition, NoBase, Place, Rank, Leader, InExpedition, Completed, IndexAllies)
};

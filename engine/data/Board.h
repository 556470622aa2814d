// A board is an asset that there is once. On it stands what the parts of a room share, each thing under the name of its own
// asset: TheBattle().inTutorial->GetValue(). All of it exists: --check-content names what is missing.
#pragma once
#include "engine/data/Content.h"

/// For a board's source file: const BattleBoard& TheBattle() { return FindBoard<BattleBoard>(); }
/// Any other asset of which there is one may be met in the same way: ThePerks().CanUseBank().
template <class T>
T& FindBoard() {
    struct Found {
        Ref<T> board;
        Found() { for (T* one : Statics<Content>().All<T>()) board = one; }
    };
    return *Statics<Found>().board;
}

// A board is an asset with only one instance. Its fields are the assets that the classes of a subsystem share, each under the asset's own
// name: TheBattle().inTutorial->GetValue(). None of them is null: --check-content reports a missing one.
#pragma once
#include "engine/data/Content.h"

/// Finds the only asset of type T. For a board's source file: const BattleBoard& TheBattle() { return FindBoard<BattleBoard>(); }
/// Other assets with one instance may use it in the same way: ThePerks().CanUseBank().
template <class T>
T& FindBoard() {
    struct Found {
        Ref<T> board;
        Found() { for (T* one : Statics<Content>().All<T>()) board = one; }
    };
    return *Statics<Found>().board;
}

/*
 * Registers the store's board and finds it for callers, read-only.
 */
#include "game/store/StoreBoard.h"
#include "engine/data/Board.h"

REGISTER(StoreBoard);

const StoreBoard& TheStore() { return FindBoard<StoreBoard>(); }

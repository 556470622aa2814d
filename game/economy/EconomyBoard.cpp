/*
 * Registers the board and finds it for callers of TheEconomy().
 */
#include "game/economy/EconomyBoard.h"
#include "engine/data/Board.h"

REGISTER(EconomyBoard);

const EconomyBoard& TheEconomy() { return FindBoard<EconomyBoard>(); }

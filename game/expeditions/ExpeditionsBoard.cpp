/*
 * Registers the expeditions' board and the shared variable for a danger, and looks the board up.
 */
#include "game/expeditions/ExpeditionsBoard.h"
#include "engine/data/Board.h"

REGISTER(ExpeditionsBoard);
REGISTER_AS(SharedVariable<ExpeditionRank>, ExpeditionRankVariable);

const ExpeditionsBoard& TheExpeditions() { return FindBoard<ExpeditionsBoard>(); }

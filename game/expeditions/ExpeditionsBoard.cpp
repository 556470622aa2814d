#include "game/expeditions/ExpeditionsBoard.h"
#include "engine/data/Board.h"

REGISTER(ExpeditionsBoard);

const ExpeditionsBoard& TheExpeditions() { return FindBoard<ExpeditionsBoard>(); }

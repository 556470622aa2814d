#include "game/core/RunBoard.h"
#include "engine/data/Board.h"

REGISTER(RunBoard);

const RunBoard& TheRun() { return FindBoard<RunBoard>(); }

#include "game/progression/ProgressionBoard.h"
#include "engine/data/Board.h"

REGISTER(ProgressionBoard);

const ProgressionBoard& TheProgression() { return FindBoard<ProgressionBoard>(); }

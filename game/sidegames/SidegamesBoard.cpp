#include "game/sidegames/SidegamesBoard.h"
#include "engine/data/Board.h"

REGISTER(SidegamesBoard);

const SidegamesBoard& TheSidegames() { return FindBoard<SidegamesBoard>(); }

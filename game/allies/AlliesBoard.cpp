#include "game/allies/AlliesBoard.h"
#include "engine/data/Board.h"

REGISTER(AlliesBoard);

const AlliesBoard& TheAllies() { return FindBoard<AlliesBoard>(); }

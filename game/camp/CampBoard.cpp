#include "game/camp/CampBoard.h"
#include "engine/data/Board.h"

REGISTER(CampBoard);

const CampBoard& TheCamp() { return FindBoard<CampBoard>(); }

#include "game/level/BattleBoard.h"
#include "engine/data/Board.h"

REGISTER(BattleBoard);

const BattleBoard& TheBattle() { return FindBoard<BattleBoard>(); }

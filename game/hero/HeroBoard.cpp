#include "game/hero/HeroBoard.h"
#include "engine/data/Board.h"

REGISTER(HeroBoard);

const HeroBoard& TheHero() { return FindBoard<HeroBoard>(); }

#include "game/services/ServicesBoard.h"
#include "engine/data/Board.h"

REGISTER(ServicesBoard);

const ServicesBoard& TheServices() { return FindBoard<ServicesBoard>(); }

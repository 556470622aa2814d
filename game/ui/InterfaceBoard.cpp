#include "game/ui/InterfaceBoard.h"
#include "engine/data/Board.h"

REGISTER(InterfaceBoard);

const InterfaceBoard& TheInterface() { return FindBoard<InterfaceBoard>(); }

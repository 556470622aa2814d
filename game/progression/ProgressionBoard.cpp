/*
 * Registers the board and its quest type variable, and looks the board up.
 */
#include "game/progression/ProgressionBoard.h"
#include "engine/data/Board.h"

REGISTER(ProgressionBoard);
REGISTER_AS(SharedVariable<QuestType>, QuestTypeVariable);

const ProgressionBoard& TheProgression() { return FindBoard<ProgressionBoard>(); }

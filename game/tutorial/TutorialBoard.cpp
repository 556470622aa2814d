/*
 * Registers the tutorial board and looks it up for callers.
 */
#include "game/tutorial/TutorialBoard.h"
#include "engine/data/Board.h"

REGISTER(TutorialBoard);

const TutorialBoard& TheTutorial() { return FindBoard<TutorialBoard>(); }

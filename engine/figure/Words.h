// What a field of the game may name among figures: see engine/data/Word.h.
#pragma once
#include "engine/data/Word.h"

std::string JudgeFigure(std::string_view);
std::string JudgeState(std::string_view);
std::string JudgeMotion(std::string_view);

using FigureWord = Word<JudgeFigure>;
using MotionWord = Word<JudgeMotion>;  // of any figure, by its own name or by its role
using StateWord = Word<JudgeState>;  // of whichever animator will be asked for it

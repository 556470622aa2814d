// Types for fields that name a figure, a motion or an animator's state, so that --check-content finds wrong names: see
// engine/data/Word.h.
#pragma once
#include "engine/data/Word.h"

std::string JudgeFigure(std::string_view);
std::string JudgeState(std::string_view);
std::string JudgeMotion(std::string_view);

using FigureWord = Word<JudgeFigure>;
using MotionWord = Word<JudgeMotion>;  // a movement's own name, or a role
using StateWord = Word<JudgeState>;  // a state of any AnimatorController

// Types for fields that name something of the theme: --check-content reports names that don't exist. Element::SetSurface,
// Label::SetInk and the like take them as text.
#pragma once
#include "engine/data/Word.h"

std::string JudgeSurface(std::string_view);
std::string JudgeInk(std::string_view);
std::string JudgeColour(std::string_view);
std::string JudgeDrawing(std::string_view);
std::string JudgeIcon(std::string_view);

using SurfaceWord = Word<JudgeSurface>;  // also a button's colour
using InkWord = Word<JudgeInk>;
using ColourWord = Word<JudgeColour>;    // "#ff8a1f", "ember", "ember@40"
using DrawingWord = Word<JudgeDrawing>;
using IconWord = Word<JudgeIcon>;        // the name of a Sprite or of a drawing

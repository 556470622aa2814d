// How a tutorial's step shows itself.
#pragma once
#include "engine/data/Fields.h"

/// None counts as fulfilled, and never skips.
enum class TutorialConditionType { None, Condition };
NAMES(TutorialConditionType, None, Condition)

enum class BoxPosition { Center, Up, Down, Custom };
NAMES(BoxPosition, Center, Up, Down, Custom)

enum class PivotHorizontal { Center, Left, Right };
NAMES(PivotHorizontal, Center, Left, Right)

enum class PivotVertival { Center, Up, Down };
NAMES(PivotVertival, Center, Up, Down)

/// The face of the one who speaks.
enum class PanelExpression { Smurk, Happy, Indicating, Thinking };
NAMES(PanelExpression, Smurk, Happy, Indicating, Thinking)

enum class TutorialPoiterType { Click, DragAndDrop };
NAMES(TutorialPoiterType, Click, DragAndDrop)

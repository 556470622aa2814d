// The enumerations of tutorial data: conditions, the place of the text box, the speaker's expression, the kind of pointer.
#pragma once
#include "engine/data/Fields.h"

/// None: there is no condition. Then a tutorial or step may begin or end at once, and is never skipped.
enum class TutorialConditionType { None, Condition };
NAMES(TutorialConditionType, None, Condition)

enum class BoxPosition { Center, Up, Down, Custom };
NAMES(BoxPosition, Center, Up, Down, Custom)

enum class PivotHorizontal { Center, Left, Right };
NAMES(PivotHorizontal, Center, Left, Right)

enum class PivotVertival { Center, Up, Down };
NAMES(PivotVertival, Center, Up, Down)

/// The speaker's expression, each with its own picture.
enum class PanelExpression { Smurk, Happy, Indicating, Thinking };
NAMES(PanelExpression, Smurk, Happy, Indicating, Thinking)

enum class TutorialPoiterType { Click, DragAndDrop };
NAMES(TutorialPoiterType, Click, DragAndDrop)

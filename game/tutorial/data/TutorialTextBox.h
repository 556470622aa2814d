// What a tutorial's step says, and where the panel with the text lies.
#pragma once
#include "engine/object/Math.h"
#include "engine/text/Texts.h"
#include "game/tutorial/types.h"

struct TutorialTextBox {
    LocalizedString Text;
    BoxPosition Position = BoxPosition::Center;
    bool TapToContinue = false;  // the panel asks for a tap
    PanelExpression Expression = PanelExpression::Smurk;
    Vector2 CustomPosition{0};   // used with BoxPosition::Custom, as are the pivots
    PivotHorizontal Horizontal = PivotHorizontal::Center;
    PivotVertival Vertical = PivotVertival::Center;

    FIELDS(TutorialTextBox, NoBase, Text, Position, TapToContinue, Expression, CustomPosition, Horizontal, Vertical)
};

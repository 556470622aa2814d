// Sets a shared colour to one out of a list, by index.
#pragma once
#include "engine/object/Component.h"
#include "engine/shared/SharedVariable.h"

class ChangeColor : public Component {
public:
    Usual<SharedColor> damageColor;
    std::vector<Color> colors;

    void Change(int index);

    FIELDS(ChangeColor, Component, damageColor, colors)
    OPERATIONS(ChangeColor, Change)
};

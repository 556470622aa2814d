// The bubble over a building that has something to be gathered: it shows of what.
#pragma once
#include "engine/object/Component.h"

class Picture;
enum class Currency;

class ProductionBallon : public Component {
public:
    Needed<Picture> spriteRenderer;

    void Show(Currency);
    void Hide() { GetObject().SetActive(false); }

    FIELDS(ProductionBallon, Component, spriteRenderer)
    OPERATIONS(ProductionBallon, Hide)
};

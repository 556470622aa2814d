// The bubble over a building with something to gather: shows the icon of its currency.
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

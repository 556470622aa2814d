// A card that sells an ally for real money.
#pragma once
#include "game/store/window/UIProductCard.h"

class Element;
class Picture;
struct AllyStoreItem;

class UIButtonAlly : public UIProductCard {
public:
    Needed<Element> backgroundImage;   // in the colour of the ally's rarity
    Needed<Picture> face;
    Needed<Label> allyName, allyDescription;
    TextWith<2> description;  // {0} is how many join, {1} how they fight

    void Setup(const AllyStoreItem&);

    FIELDS(UIButtonAlly, UIProductCard, backgroundImage, face, allyName, allyDescription, description)
};

// One of the things inside a bundle.
#pragma once
#include "engine/object/Component.h"

class Element;
class Label;
class Picture;
struct IAPItem;

class UIBundleItem : public Component {
public:
    Needed<Picture> itemImage;
    Needed<Label> itemDescriptionText;
    Needed<Element> background;
    Ref<SceneObject> vipCrow;   // a subscription adds to it

    void Setup(const IAPItem&, const std::string& text);

    FIELDS(UIBundleItem, Component, itemImage, itemDescriptionText, background, vipCrow)
};

// One button in the store's row of sections.
#pragma once
#include "engine/object/Component.h"
#include <functional>

class Button;
class KV_UIAlert;
class Picture;
class SectionData;
class Toggle;
class Label;

class UIButtonSectionStore : public Component {
public:
    Needed<Button> button;
    Needed<Toggle> selected;
    std::vector<Ref<Label>> buttonTexts;   // for the selected and the other state
    std::vector<Ref<Picture>> pictures;
    Needed<KV_UIAlert> uIAlert;

    void Setup(const SectionData&, std::function<void()> onClick);
    void Select();
    void Unselect();

    FIELDS(UIButtonSectionStore, Component, button, selected, buttonTexts, pictures, uIAlert)
};

// The button of a place in an expedition's team. It shows the hero or ally who has the place, or that it is free. The first
// ally's place may be reserved for one kind of ally.
#pragma once
#include "engine/object/Component.h"
#include "engine/text/Texts.h"
#include <functional>

class AllyData;
class Button;
class Element;
class HeroData;
class Label;
class Picture;
class Worker;

class UIAddAllyButton : public Component {
public:
    Needed<Button> button;
    Needed<Element> imageButton;    // in the colour of the rarity
    Needed<Picture> allyIcon;
    Needed<Label> nameText;
    Needed<SceneObject> free;       // shown instead of a face
    Needed<SceneObject> next;       // glows if this place is the next to be filled
    LocalizedString roleLocalized;  // shown as the name of a free place

    void Setup(const Ref<Worker>&, const Ref<AllyData>& onlyFor, std::function<void()> onClick);
    void Setup(const Ref<HeroData>&, std::function<void()> onClick);
    void SetNext(bool);
    void Show();
    void Hide();

    /// The surface in the colour of the rarity that matches the hero's rank.
    static const char* GetSurface(const HeroData&);

    FIELDS(UIAddAllyButton, Component, button, imageButton, allyIcon, nameText, free, next, roleLocalized)

protected:
    void OnCreate() override;

private:
    void OnClick();
    void ShowFace(bool isThere, const std::string& name, const std::string& surface);
    std::function<void()> onClick;
};

// A place in the team of an expedition: who goes, or that somebody is missing. The first ally's may be kept for one of them.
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
    Needed<Element> imageButton;    // of the colour of his rarity
    Needed<Picture> allyIcon;
    Needed<Label> nameText;
    Needed<SceneObject> free;       // in place of a face
    Needed<SceneObject> next;       // glows: he is the next to be found
    LocalizedString roleLocalized;  // of who is missing

    void Setup(const Ref<Worker>&, const Ref<AllyData>& onlyFor, std::function<void()> onClick);
    void Setup(const Ref<HeroData>&, std::function<void()> onClick);
    void SetNext(bool);
    void Show();
    void Hide();

    /// Cards of heroes have the colours of rarities, too.
    static const char* GetSurface(const HeroData&);

    FIELDS(UIAddAllyButton, Component, button, imageButton, allyIcon, nameText, free, next, roleLocalized)

protected:
    void OnCreate() override;

private:
    void OnClick();
    void ShowFace(bool isThere, const std::string& name, const std::string& surface);
    std::function<void()> onClick;
};

// The card of a hero in UIExpeditionLeader. A hero who leads another expedition is grey and can't be selected.
#pragma once
#include "engine/object/Component.h"
#include "engine/text/Texts.h"
#include "game/expeditions/types.h"
#include <functional>

class Button;
class Element;
class HeroData;
class Label;
class Picture;

class UILeader : public Component {
public:
    Needed<Picture> icon;
    Needed<Element> panel;  // in the colour of the hero's rank
    Needed<Label> nameText;
    Needed<SceneObject> contentPanel;  // covers a hero who is busy
    Needed<Label> usingText;
    Needed<SceneObject> selected;
    Needed<Button> button;
    TextWith<1> expeditionLocalized;  // {0}: the city of his expedition

    using SelectLeader = std::function<void(UILeader&)>;
    void Setup(const Ref<HeroData>&, ExpeditionPlace currentPlace, SelectLeader);
    void SetSelected(bool);
    bool IsFree() const;
    const Ref<HeroData>& Leader() const { return leader; }
    ExpeditionPlace CurrentPlace() const { return currentPlace; }

    FIELDS(UILeader, Component, icon, panel, nameText, contentPanel, usingText, selected, button, expeditionLocalized)

protected:
    void OnCreate() override;

private:
    void OnClick();

    SelectLeader selectLeader;
    Ref<HeroData> leader;
    ExpeditionPlace currentPlace{};
};

// The card of an ally who could work in a building or go on an expedition. While the ally is busy elsewhere, the card is grey, says
// where, and answers a tap with a warning. Otherwise the owner of the list decides what a tap does.
#pragma once
#include "engine/text/Texts.h"
#include "game/camp/model/Worker.h"
#include "game/expeditions/types.h"
#include <functional>

class Button;
class Element;
class Label;
class Picture;

class UIWorker : public Component {
public:
    Needed<Picture> icon;
    Needed<Element> panel;  // coloured by the ally's rarity
    Needed<Label> nameText, bonusText;
    Needed<Picture> bonusIcon;
    Needed<Element> bonusPanel;        // what he adds here, if anything
    Needed<SceneObject> contentPanel;  // covers the card while the ally is busy
    Needed<Label> usingText;
    LocalizedString teamLocalized;  // on the card of an ally who belongs to the very expedition that the list is for
    Needed<Button> button;
    Needed<SceneObject> selected;

    using SelectWorker = std::function<void(UIWorker&)>;
    void Setup(const Ref<::Worker>&, const std::string& currentPlace, SelectWorker);  // for a building
    void Setup(const Ref<::Worker>&, ExpeditionPlace, const ExpeditionReward&, SelectWorker);
    void UpdateVisual();
    void Select() { selected->SetActive(true); }
    void Unselect() { selected->SetActive(false); }

    const Ref<::Worker>& Worker() const { return worker; }
    const std::string& Bonus() const { return bonus; }  // what he adds here, in words; empty if that is nothing
    bool IsFree() const { return !worker->InUse() || (worker->InWorking && worker->Place == currentPlace); }

    FIELDS(UIWorker, Component, icon, panel, nameText, bonusText, bonusIcon, bonusPanel, contentPanel, usingText, teamLocalized,
           button, selected)

protected:
    void OnCreate() override;

private:
    void ShowWorker(const Ref<::Worker>&, const std::string& place, SelectWorker);
    void ShowBonus(const std::string& inWords, const char* icon, const std::string& inShort);
    void OnClick();

    Ref<::Worker> worker;
    std::string currentPlace, bonus;
    SelectWorker selectWorker;
};

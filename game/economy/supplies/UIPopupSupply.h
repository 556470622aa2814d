// Shows the cards that the player got, one by one, and offers the next supply or crate.
#pragma once
#include "engine/data/Template.h"
#include "engine/text/Texts.h"
#include "game/economy/supplies/CardSupply.h"
#include "game/core/events/KV_SharedReference.h"
#include "game/ui/windows/UIWindow.h"

class Element;
class KV_SkeletalButton;
class KV_SoundSet;
class Label;
class Picture;
class RaritySounds;
class ScrollView;
class Toggle;
class TutorialReference;

class UISupplyDrop : public Component {
public:
    Needed<SceneObject> body;
    Needed<Element> background;
    Needed<Picture> icon;
    Needed<Label> nameText, textAmount, cardsText;
    Needed<Picture> cardsBar;            // on the way to the next level
    Needed<SceneObject> newMark;

    void Setup(const CardFind&);
    void Show(float moment);  // seconds that it has to itself
    void CollectAnimation(Vector3 middle, Vector3 target, float time);
    ::Rarity Rarity() const { return rarity; }

    FIELDS(UISupplyDrop, Component, body, background, icon, nameText, textAmount, cardsText, cardsBar, newMark)

private:
    ::Rarity rarity{};
};

class UIPopupSupply : public UIWindow {
public:
    UIPopupSupply() { pauseGame = true; }
    Needed<CardSupply> supply;
    Needed<Template> templateSupplyDrop;
    Needed<SceneObject> contentSupply, buttons;
    std::vector<Ref<SceneObject>> toOpenAnother;  // for cards out of a supply: what was bought or earned has no other
    Needed<Label> title;                          // whose name it is, if all cards are of one kind
    LocalizedString LOC_Title;
    Needed<ScrollView> scroll;           // follows the cards as they appear
    Needed<KV_SkeletalButton> closeButton, openAnotherButton, stopButton;
    Needed<SceneObject> badge;          // how many are in stock
    Needed<Label> freeText;
    Needed<Toggle> automatically;       // goes on by itself, as long as another can be paid
    Usual<TutorialReference> sectionButtons;
    int heroDock = 1;                   // the one where collected cards fly to: there they are from now on
    LocalizedString LOC_Free;
    float timeBetween = 0.16f, timeCollect = 0.6f;
    Usual<RaritySounds> raritySounds;
    Ref<KV_SoundSet> supplyOpen, supplyCollect;

    void Show(const std::vector<CardFind>&);
    void OnClickCollect();
    void OnClickOpenAnother();
    void StopAutomatically();

    FIELDS(UIPopupSupply, UIWindow, supply, templateSupplyDrop, contentSupply, buttons, toOpenAnother, title, LOC_Title, scroll, closeButton, openAnotherButton, stopButton, badge, freeText, automatically,
           sectionButtons, heroDock, LOC_Free, timeBetween, timeCollect, raritySounds, supplyOpen, supplyCollect)

protected:
    void OnFirstFrame() override;
    void OnClose() override;

private:
    Routine Reveal();
    void FlyToHero();
    void Collect(std::function<void()> then);
    void Purchase();
    void UpdateOpenAnotherText();
    UISupplyDrop& GetCard(std::size_t place);

    std::vector<Ref<UISupplyDrop>> warmedSupplies;
    std::vector<CardFind> found, unseen;  // those on the screen; all since the window opened
    Routines::Id reveal{};
    bool collected = true, automaticallyOn = false, isRevealing = false;
};

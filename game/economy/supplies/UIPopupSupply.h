// Shows the cards that the player got, and offers the next supply or crate. What was in one flies out of it: first the kinds that he
// has, then new ones, which are turned over at the end. A tap has all of it at once.
#pragma once
#include "engine/data/Template.h"
#include "engine/text/Texts.h"
#include "engine/ui/pointer/PointerEvents.h"
#include "game/economy/supplies/CardSupply.h"
#include "game/core/events/KV_SharedReference.h"
#include "game/ui/UIRenderObjectData.h"
#include "game/ui/windows/UIWindow.h"

class Element;
class KV_SkeletalButton;
class KV_SoundSet;
class Label;
class ScrollView;
class Toggle;
class TutorialReference;
class UISupplyDrop;

class UIPopupSupply : public UIWindow, public PointerClicked {
public:
    UIPopupSupply() { pauseGame = true; }
    Needed<CardSupply> supply;
    Needed<Template> templateSupplyDrop;
    Needed<SceneObject> contentSupply, buttons;
    Needed<Element> crate;              // shows the stage, on which openingCrate stands
    UIRenderObjectData openingCrate;
    std::vector<Ref<SceneObject>> toOpenAnother;  // for cards out of a supply: what was bought or earned has no other
    Needed<Label> title;                          // whose name it is, if all cards are of one kind
    LocalizedString LOC_Title;
    Needed<ScrollView> scroll;           // follows the cards as they appear
    Needed<KV_SkeletalButton> closeButton, openAnotherButton, stopButton;
    std::vector<Ref<Label>> stockTexts;  // how many are in stock, on both buttons
    Needed<Toggle> automatically;        // goes on by itself, as long as another can be paid
    Usual<TutorialReference> sectionButtons;
    int heroDock = 1;                   // the one where collected cards fly to: there they are from now on
    LocalizedString LOC_Free;
    float timeBetween = 0.16f;          // seconds that a card has, on average: the crate's and those of new ones come out of it
    float timeCollect = 0.6f;
    Ref<KV_SoundSet> supplyOpen, supplyCollect;  // the former where there is no crate

    void Show(const std::vector<CardFind>&);
    void OnClickCollect();
    void OnClickOpenAnother();
    void StopAutomatically();
    void OnPointerClick(const PointerEvent&) override;

    FIELDS(UIPopupSupply, UIWindow, supply, templateSupplyDrop, contentSupply, buttons, crate, openingCrate, toOpenAnother, title,
           LOC_Title, scroll, closeButton, openAnotherButton, stopButton, stockTexts, automatically, sectionButtons, heroDock,
           LOC_Free, timeBetween, timeCollect, supplyOpen, supplyCollect)

protected:
    void OnFirstFrame() override;
    void OnClose() override;

private:
    struct Pace {
        float deal = 0, turn = 0;  // seconds for each
    };
    void LayOut(std::vector<CardFind>);
    void Begin();
    void BringCrate();
    void TakeCrateAway();
    void LiftCards(std::optional<int> order);
    float GetSecondsToFirst() const;
    Pace GetPace() const;
    Routine Reveal();
    float WaitFor(float moment);
    float ShowNext();
    Routine Finish();
    void FlyToHero();
    void Collect(std::function<void()> then);
    void Purchase();
    void UpdateOpenAnotherText();
    UISupplyDrop& GetCard(std::size_t place);

    std::vector<Ref<UISupplyDrop>> warmedSupplies;
    std::vector<CardFind> found, unseen;  // those on the screen; all since the window opened
    std::vector<std::size_t> places;      // for each of those found the card that counts it
    std::size_t kinds = 0, dealt = 0;     // cards on the screen; how many of those found have come
    float longestMoment = 0;              // that a great card among them has had
    Routines::Id reveal{};
    bool collected = true, automaticallyOn = false, isRevealing = false, isOutOfCrate = false;
};

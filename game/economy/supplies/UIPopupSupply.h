// The popup that shows the cards which the player got, and offers to open the next supply or crate. The cards fly out of a crate:
// first those that the player already has, then new ones, which are turned over at the end. A tap skips to the result.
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
    Needed<Element> crate;              // the picture of the 3D crate in openingCrate
    UIRenderObjectData openingCrate;
    std::vector<Ref<SceneObject>> toOpenAnother;  // hidden for cards that were bought or earned: there is no next supply
    Needed<Label> title;                          // LOC_Title; for a single card that was bought or earned, its name
    LocalizedString LOC_Title;
    Needed<ScrollView> scroll;           // follows the cards as they appear
    Needed<KV_SkeletalButton> closeButton, openAnotherButton, stopButton;
    std::vector<Ref<Label>> stockTexts;  // number in stock, on both buttons
    Needed<Toggle> automatically;        // opens one after the other, as long as the player can pay
    Usual<TutorialReference> sectionButtons;
    int heroDock = 1;                   // index in sectionButtons of the hero's, to which the cards fly
    LocalizedString LOC_Free;
    float timeBetween = 0.16f;          // average seconds for each card, including the crate and the turning of new cards
    float timeCollect = 0.6f;
    Ref<KV_SoundSet> supplyOpen, supplyCollect;  // supplyOpen: only if no crate is shown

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
        float deal = 0, turn = 0;  // seconds for each card to fly out, and for each new one to be turned over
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
    std::vector<CardFind> found, unseen;  // the cards on the screen; all since OnCardsSeen was last called
    std::vector<std::size_t> places;      // for each entry of found, the index of its card on the screen
    std::size_t kinds = 0, dealt = 0;     // cards on the screen; entries of found that have been dealt
    float longestMoment = 0;              // seconds of the longest pause for a rare card so far
    Routines::Id reveal{};
    bool collected = true, automaticallyOn = false, isRevealing = false, isOutOfCrate = false;
};

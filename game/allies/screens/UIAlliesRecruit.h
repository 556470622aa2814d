// The window that shows new allies after recruiting: their cards fall in one by one, and fly to the bench when they are collected. From
// here the player can recruit again, also automatically. Allies that come while others are still on the screen wait for their turn.
#pragma once
#include "engine/text/Texts.h"
#include "engine/time/Tween.h"
#include "game/allies/roster/DropAllies.h"
#include "game/ui/windows/UIWindow.h"
#include <set>

class AlliesManager;
class AllyRecruitData;
class KV_SkeletalButton;
class KV_UtilityAnimations;
class Label;
class Picture;
class RaritySounds;
class TabData;
class Toggle;
class UIRarity;
class UIRecruitAlly;

/// One card. It falls face down, and turns up when it lands.
class UIDropAlly : public Component {
public:
    Needed<SceneObject> content;       // the body that moves
    Needed<UIRarity> rarity;
    Needed<Picture> icon;
    Needed<Label> nameText;
    Needed<SceneObject> rand, newMark; // rand: the card's back, coloured by its rarity
    Ref<SceneObject> glow;             // for Epic and Legendary

    void Setup(const Ref<AllyData>&, bool isNew, float startHeight);
    void Show();
    void CollectAnimation(Vector3 target, float seconds);
    void Hide() { GetObject().SetActive(false); }
    const Ref<::AllyData>& AllyData() const { return allyData; }

    FIELDS(UIDropAlly, Component, content, rarity, icon, nameText, rand, newMark, glow)

private:
    void Land();
    Ref<::AllyData> allyData;
    bool isNew = false;
};

class UIAlliesRecruit : public UIWindow {
public:
    UIAlliesRecruit() { pauseGame = true; }
    std::vector<Ref<UIDropAlly>> cards;  // in three rows; a few allies only use the middle one
    int firstInMiddle = 3, amountInMiddle = 4;
    float timeBetween = 0.1f, timeCollect = 0.35f;  // true seconds
    float startHeight = 2400;                       // from which the cards fall
    Usual<RaritySounds> raritySounds{"AllySounds"};
    Needed<Label> title, about, benchText;
    Needed<SceneObject> cardsContent;
    Needed<KV_UtilityAnimations> benchAllies;       // where the cards fly to
    Needed<SceneObject> recruitAgain, automaticContent;
    Needed<KV_SkeletalButton> collectButton, stopButton;
    Needed<Toggle> automatically;
    Needed<UIRecruitAlly> recruitAnotherX1, recruitAnotherX10;
    Usual<TabData> alliesTab;                       // has a red dot while recruiting can be paid, until the player has been there
    Ref<SharedVoidEvent> onEndOpenAlliesGacha, onCollectAllies;
    TextWith<1, 0> LOC_One, LOC_Many;
    LocalizedString LOC_About, LOC_First;

    void Show(const DropAllies&);
    void OnClickCollect();
    void StopAutomatically();

    FIELDS(UIAlliesRecruit, UIWindow, cards, cardsContent, firstInMiddle, amountInMiddle, timeBetween, timeCollect, startHeight,
           raritySounds, title, about, benchText, benchAllies, recruitAgain, automaticContent, collectButton, stopButton, automatically,
           recruitAnotherX1, recruitAnotherX10, alliesTab, onEndOpenAlliesGacha, onCollectAllies, LOC_One, LOC_Many, LOC_About, LOC_First)

protected:
    void OnFirstFrame() override;
    void OnClose() override;

private:
    using Kinds = std::vector<Ref<AllyData>>;
    void ShowNext();
    void ArrangeCards(const Kinds&);
    void ShowTexts(int amount);
    void HideButtons();
    void ShowButtons();
    Routine Reveal();
    void Collect();
    void OpenAnother(const Ref<AllyRecruitData>&);
    bool CanRepeat() const;
    bool RepeatLastPurchase();

    std::deque<Kinds> waiting;
    std::vector<Ref<UIDropAlly>> activesDropAllies;
    std::set<int> met, newKinds;        // kinds that the player had before or has seen here; kinds still to be marked as new
    Ref<AllyRecruitData> allyRecruitData;  // the offer to be repeated
    Routines::Id reveal{};
    Tween flying;
    bool isShowing = false, collected = false, automaticallyOn = false, isMainPrice = false, isFirst = false;
};

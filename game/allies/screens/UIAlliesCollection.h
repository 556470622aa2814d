// The window of the allies' collection: all kinds by rarity. Each new tier of a kind pays once, and so does each tier that a whole rarity
// has reached.
#pragma once
#include "engine/data/Template.h"
#include "engine/shared/SharedEvent.h"
#include "engine/text/Texts.h"
#include "game/allies/AlliesBoard.h"
#include "game/ui/windows/UIWindow.h"

class AlliesManager;
class Button;
class Element;
class KV_SkeletalButton;
class KV_SoundSet;
class Label;
class Picture;
class ScrollView;
class TabData;
enum class AllyRarity;

/// The card of one kind, which the player has had, has a reward for, or has never met.
class UIAllyCollection : public Component {
public:
    Needed<Element> contentUnlocked;  // coloured by the rarity
    Needed<SceneObject> contentLocked;
    Needed<Picture> panelIcon;
    Needed<Label> nameText, tierText, claimText;
    Needed<Button> claimButton;
    Needed<Button> button;            // opens the popup about the kind, met or not
    Ref<KV_SoundSet> SFX_Claim;

    void Setup(int kind);
    void UpdateVisual();

    FIELDS(UIAllyCollection, Component, contentUnlocked, contentLocked, panelIcon, nameText, tierText, claimText,
           claimButton, button, SFX_Claim)

private:
    void OnClickClaim();
    int allyIndex = 0;  // in AlliesManager::allies
};

class UIGroupCollectionAllies : public Component {
public:
    ::AllyRarity allyRarity{};
    Needed<Template> templateAllyCollection;
    Needed<Label> rarityTitle, tierText, progressText, rewardTextAmount;  // tierText: the tier whose reward comes next
    Needed<SceneObject> contentAllies, progress;
    Needed<Picture> progressBar;
    Needed<KV_SkeletalButton> completedBar;  // claims the reward; replaces the progress
    Ref<KV_SoundSet> SFX_Claim;

    void UpdateVisual();

    FIELDS(UIGroupCollectionAllies, Component, allyRarity, templateAllyCollection, rarityTitle, tierText, progressText, rewardTextAmount,
           contentAllies, progress, progressBar, completedBar, SFX_Claim)

protected:
    void OnFirstFrame() override;

private:
    void OnClickCollectRarityReward();
    std::vector<Ref<UIAllyCollection>> cells;
};

class UIAlliesCollection : public UIWindow {
public:
    Usual<TabData> alliesTab;
    Usual<SharedVoidEvent> openAlliesCollection;
    Needed<ScrollView> scrollRect;

    FIELDS(UIAlliesCollection, UIWindow, alliesTab, openAlliesCollection, scrollRect)

protected:
    void OnFirstFrame() override;
    void OnOpen() override;
    void OnClose() override { TheAllies().alliesSectionInputPaused->SetValue(false); }
};
